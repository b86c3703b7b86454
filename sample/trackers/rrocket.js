// Its functions take the place of the page's own; then what has waited runs, and each later one at once.
const names = ['addToBasket', 'order', 'groupView', 'setEmail', 'search', 'categoryView', 'view']
window.rrApi = Object.fromEntries(
  names.map(name => [name, (...values) => keep({ partner: window.rrPartnerId, name, values })]),
)
const waiting = window.rrApiOnReady
window.rrApiOnReady = { push: work => work() }
for (const work of waiting ?? []) work()

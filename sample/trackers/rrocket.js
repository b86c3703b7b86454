// Replaces the page's functions by its own. Then it runs the calls that have waited, and later ones at once.
const names = ['addToBasket', 'order', 'groupView', 'setEmail', 'search', 'categoryView', 'view']
window.rrApi = Object.fromEntries(
  names.map(name => [name, (...values) => keep({ partner: window.rrPartnerId, name, values })]),
)
const waiting = window.rrApiOnReady
window.rrApiOnReady = { push: work => work() }
for (const work of waiting ?? []) work()

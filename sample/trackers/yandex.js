// The library's only function takes a counter's number and a command. Earlier calls wait in a list. With "init", it
// also reads the list of events that the counter names.
const take = (counter, command, ...values) => {
  keep({ counter, command, values })
  const name = command === 'init' && values[0]?.ecommerce
  if (!name) return
  window[name] ??= []
  const list = window[name]
  list.forEach(keep)
  list.push = (...records) => {
    records.forEach(keep)
    return Array.prototype.push.apply(list, records)
  }
}
const waiting = window.ym?.a ?? []
window.ym = take
for (const call of waiting) take(...call)

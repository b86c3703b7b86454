// What stands on the list already, and then each record as it comes.
window.dataLayer ??= []
const { dataLayer } = window
dataLayer.forEach(keep)
dataLayer.push = (...records) => {
  records.forEach(keep)
  return Array.prototype.push.apply(dataLayer, records)
}

// Sends the records that are on the list already, and then each new one.
window.dataLayer ??= []
const { dataLayer } = window
dataLayer.forEach(keep)
dataLayer.push = (...records) => {
  records.forEach(keep)
  return Array.prototype.push.apply(dataLayer, records)
}

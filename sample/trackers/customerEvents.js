// Sends the records that are on the list already, and then each new one.
const list = window.customerEvents ?? []
list.forEach(keep)
list.push = (...records) => {
  records.forEach(keep)
  return Array.prototype.push.apply(list, records)
}

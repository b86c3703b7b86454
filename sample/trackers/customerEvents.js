// What stands on the list already, and then each record as it comes.
const list = window.customerEvents ?? []
list.forEach(keep)
list.push = (...records) => {
  records.forEach(keep)
  return Array.prototype.push.apply(list, records)
}

/**
 * Keeps the records that waited, then puts an object in the list's place whose `push` keeps
 * directly.
 */
const records = window._tmr ?? []
records.forEach(keep)
window._tmr = { push: keep }

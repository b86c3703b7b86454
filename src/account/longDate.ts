/**
 * Made only once: making it takes longer than writing a hundred dates. It keeps its time zone, so it must not be that of
 * the device, which travels.
 */
const format = new Intl.DateTimeFormat('ru-RU', { dateStyle: 'long', timeZone: 'UTC' })

/** "2024-03-05 10:00:00" becomes "5 марта 2024 г."; a text that is no date, "Invalid Date". */
export function longDate(text = '') {
  if (!text) return ''
  const [year, month, day] = text.split(/[ T]/)[0]!.split('-').map(Number)
  const date = new Date(Date.UTC(year!, month! - 1, day))
  return Number.isNaN(date.getTime()) ? String(date) : format.format(date)
}

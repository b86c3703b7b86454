/**
 * Writes a date in a pattern of DD, MM, YYYY, HH and mm. A text without a time zone shows as the server sent it; a
 * moment (milliseconds, or a text with a zone) shows in Moscow time. So server and browser draw the same.
 */
export function date(value: string | number | null | undefined, pattern: string): string {
  if (!value) return ''
  const parts = /^(\d{4})-(\d\d)-(\d\d)(?:[ T](\d\d):(\d\d))?/.exec(inMoscow(value))
  if (!parts) return String(value)
  const [, YYYY = '', MM = '', DD = '', HH = '00', mm = '00'] = parts
  const fields: Record<string, string> = { YYYY, MM, DD, HH, mm }
  return pattern.replace(/YYYY|MM|DD|HH|mm/g, name => fields[name]!)
}

function inMoscow(value: string | number) {
  if (typeof value === 'string' && !/T[^T]*(Z|[+-]\d\d:?\d\d)$/.test(value)) return value
  const moment = new Date(value)
  // Swedish dates look like the server's: "2024-03-05 23:30:15".
  return Number.isNaN(moment.getTime()) ? '' : moment.toLocaleString('sv-SE', { timeZone: 'Europe/Moscow' })
}

/** "05.03.2024" */
export const localDate = (value: string | number | null | undefined) => date(value, 'DD.MM.YYYY')
export const localDateShort = localDate

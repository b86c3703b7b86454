/**
 * Writes a date in a pattern of DD, MM, YYYY, HH and mm. A date text of the server shows as it was delivered; a moment
 * (milliseconds, or a text that names its zone) shows in Moscow time. So a page reads the same wherever it is drawn.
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
  // Sweden writes dates as the server does.
  return Number.isNaN(moment.getTime()) ? '' : moment.toLocaleString('sv-SE', { timeZone: 'Europe/Moscow' })
}

/** "05.03.2024" */
export const localDate = (value: string | number | null | undefined) => date(value, 'DD.MM.YYYY')
export const localDateShort = localDate

/** A date text of the server in milliseconds. Without a zone it is Moscow time, wherever the customer is. */
export function moscowTime(text: string): number {
  const [day = '', time = '00:00:00'] = text.trim().split(/[ T]/)
  return /(Z|[+-]\d\d:?\d\d)$/.test(time) ? Date.parse(text) : Date.parse(`${day}T${time}+03:00`)
}

/** The moment of a server's date text, in milliseconds: promotions begin and end by Moscow's clock everywhere. */
export function moscowTime(text: string): number {
  const [day = '', time = '00:00:00'] = text.trim().split(/[ T]/)
  return /(Z|[+-]\d\d:?\d\d)$/.test(time) ? Date.parse(text) : Date.parse(`${day}T${time}+03:00`)
}

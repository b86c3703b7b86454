const pad = (value: number) => String(Math.floor(Math.abs(value))).padStart(2, '0')

/** "2027-01-31T09:05:07.04+03:00", in the phone's own time zone. Milliseconds have at least two digits. */
export function formatLocalTime(date: Date, minutesAhead = -date.getTimezoneOffset()) {
  const day = `${date.getFullYear()}-${pad(date.getMonth() + 1)}-${pad(date.getDate())}`
  const time = [date.getHours(), date.getMinutes(), date.getSeconds()].map(pad).join(':')
  const zone = `${minutesAhead < 0 ? '-' : '+'}${pad(Math.abs(minutesAhead) / 60)}:${pad(minutesAhead % 60)}`
  return `${day}T${time}.${pad(date.getMilliseconds())}${zone}`
}

const months = [
  'января',
  'февраля',
  'марта',
  'апреля',
  'мая',
  'июня',
  'июля',
  'августа',
  'сентября',
  'октября',
  'ноября',
  'декабря',
]

/** "9 мая" for "2024-05-09": the same day in every time zone. */
export function dayTitle(date: string) {
  const [, month = '', day = ''] = date.split('-')
  return `${Number.parseInt(day, 10)} ${months[Number(month) - 1]}`
}

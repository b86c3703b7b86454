/** "15 марта 2024", for the storefront's "2024-03-15 10:00:00"; "Invalid Date" for what is no date. */
export function formatBonusDate(text = '') {
  if (!text) return ''
  const [year, month, day] = text.split(' ')[0]!.split('-').map(Number)
  return new Date(year!, month! - 1, day)
    .toLocaleDateString('ru-RU', { day: 'numeric', month: 'long', year: 'numeric' })
    .replace(/\sг\.$/, '')
}

/** The same for texts that may be left out. */
export const bonusDateOrNothing = (text?: string) => {
  const date = formatBonusDate(text)
  return date === 'Invalid Date' ? '' : date
}

import { longDate } from '../longDate'

/** "15 марта 2024", for the storefront's "2024-03-15 10:00:00"; "Invalid Date" for what is no date. */
const formatBonusDate = (text?: string) => longDate(text).replace(/\sг\.$/, '')

/** The same for texts that may be left out. */
export const bonusDateOrNothing = (text?: string) => {
  const date = formatBonusDate(text)
  return date === 'Invalid Date' ? '' : date
}

import { longDate } from '../longDate'

/** "2024-03-15 10:00:00" becomes "15 марта 2024"; a text that is no date, "Invalid Date". */
const formatBonusDate = (text?: string) => longDate(text).replace(/\sг\.$/, '')

/** The same, but empty if there is no date. */
export const bonusDateOrNothing = (text?: string) => {
  const date = formatBonusDate(text)
  return date === 'Invalid Date' ? '' : date
}

import { moscowTime } from '@/core/moscowTime'
import { shopTime } from '@/core/shopTime'
import type { StretchMarkData } from '@/data/records/content'

const day = 86_400_000

/** Some strips are only for customers who have had the phone app for a while. In a browser nobody has an install date. */
export function isStretchMarkAllowedByInstallAge({
  stretchMark,
  appInstallationDate,
}: {
  stretchMark: StretchMarkData
  appInstallationDate: number
}) {
  const days = Number(stretchMark.count_days_mobile_download) || 0
  return !days || !appInstallationDate || days <= (Date.now() - appInstallationDate) / day
}

/** When the promotion ends, as a date text; empty once it is over, and for one without an end. */
export function getStretchMarkEndDate(stretchMark?: StretchMarkData | null, now = shopTime()) {
  const end = moscowTime(stretchMark?.date_end ?? '')
  return end > now ? new Date(end).toISOString() : ''
}

/** The first strip of the list that is for this customer and has not ended. */
export const findAvailableStretchMark = ({
  stretchMarkList = [],
  appInstallationDate,
  now,
}: {
  stretchMarkList?: StretchMarkData[]
  appInstallationDate: number
  now?: number
}) =>
  stretchMarkList.find(
    stretchMark =>
      isStretchMarkAllowedByInstallAge({ stretchMark, appInstallationDate }) && getStretchMarkEndDate(stretchMark, now),
  )

/** What a strip says, as HTML, with "{timer}" where its countdown belongs. One that may roll up has a short text, too. */
export function getStretchMarkText({ text, short_text, is_roll_up, use_timer }: StretchMarkData, isShort = false) {
  const chosen = (isShort && is_roll_up && short_text) || text || short_text || ''
  // Strips with a short text place the countdown themselves; older ones get it at the end.
  const isTimerMissing = chosen && use_timer && short_text === undefined && !chosen.includes('{timer}')
  return isTimerMissing ? `${chosen} До конца акции осталось: {timer}` : chosen
}

const looks = ['dark_mode', 'gray_mode', 'gold_mode', 'transparrent_mode']
/** The colours of a strip; `stretchMark.css` has them. */
export const getStretchMarkClasses = ({ layout_code }: StretchMarkData) =>
  `stretch-mark ${looks.includes(layout_code ?? '') ? layout_code : 'dark_mode'}`

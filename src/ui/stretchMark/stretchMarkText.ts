import type { StretchMarkData } from '@/data/records/content'

/** What a strip says, as HTML; "{timer}" in it is the countdown. Phones have room for the short text at first. */
export function getStretchMarkText({ text, short_text, is_roll_up, use_timer }: StretchMarkData, isShort = false) {
  const said = (isShort && is_roll_up && short_text) || text || short_text || ''
  const lacksTimer = said && use_timer && !said.includes('{timer}') && short_text === undefined
  return lacksTimer ? `${said} До конца акции осталось: {timer}` : said
}

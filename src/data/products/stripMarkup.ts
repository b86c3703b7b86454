import { htmlDecode } from '@/core/parseMarkup'

/** A description as plain text, for a meta tag. */
export const stripMarkup = (html: string): string =>
  htmlDecode(
    html
      .replace(/<(style|script)\b.*?(<\/\1>|$)|<!--.*?(-->|$)/gis, '')
      .replace(/<\/?(p|div|li|h\d|tr|br)\b[^>]*(>|$)/gi, ' ')
      .replace(/<\/?\w[^>]*(>|$)/g, ''),
  )
    .replace(/\s+/g, ' ')
    .trim()

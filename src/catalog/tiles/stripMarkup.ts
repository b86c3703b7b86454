import { htmlDecode } from '@/ui/content/parseMarkup'

/** A description as plain text, for a meta tag. */
export const stripMarkup = (html: string): string =>
  htmlDecode(html.replace(/<(\/?(p|div|li|h\d|tr)|br)\b/gi, ' $&'))
    .replace(/\s+/g, ' ')
    .trim()

import { vlr_seo } from '@/core/vlr_seo'

/** Attribute codes by the word that begins a filter's segment in catalogue paths: "brend-nord" is a `manufacturer`. */
export const getAttributesByFilterName = (): Record<string, string> =>
  Object.fromEntries(Object.entries(vlr_seo.filters).map(([code, name]) => [name, code]))

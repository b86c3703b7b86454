import { getStore } from '@/core/application'
import { vlr_seo } from '../../seo/vlr_seo'

/**
 * Attribute codes by the word that begins a filter's segment in catalogue paths: "brend-nord" is a `manufacturer`. A
 * loaded attribute knows its own word best.
 */
export function getAttributesByFilterName(): Record<string, string> {
  const { filterNamesMapping = {}, list_by_code } = getStore().state.attribute
  const configured = Object.entries(vlr_seo.filters).map(([code, name]) => [name, code])
  const loaded = Object.values(list_by_code).flatMap(({ filter_name, attribute_code }) =>
    filter_name ? [[filter_name, attribute_code]] : [],
  )
  return { ...Object.fromEntries(configured), ...filterNamesMapping, ...Object.fromEntries(loaded) }
}

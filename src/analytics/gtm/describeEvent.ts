/*
 * Builds a record from three sources: the row of `GtmEventTable` gives the type, id and fixed
 * texts, the type gives the category, and the caller fills in the texts that the row leaves out.
 */
import { ownValue } from '@/core/ownValue'
import type { GtmEventRequest } from '../trackers'
import { GtmEventTable, type GtmEventType } from './GtmEventTable'

const categories: Record<GtmEventType, { event: string; eventCategory: string }> = {
  action: { event: 'Action', eventCategory: 'Action' },
  navigation: { event: 'Navigation', eventCategory: 'Navigation' },
  ecommerce: { event: 'ecommerceCatalog', eventCategory: 'EEcommerce' },
  conversion: { event: 'Conversion', eventCategory: 'Conversion' },
  error: { event: 'Error', eventCategory: 'Error' },
}

/** The record of a named event; undefined if the table doesn't have it. */
export function describeEvent({ event, action, label, destinyEvents = 'events' }: GtmEventRequest) {
  // Looks at the table's own keys only, so 'toString' finds no row.
  const row = ownValue(GtmEventTable[destinyEvents], event)
  if (!row) return
  // The defaults replace only undefined: an empty text in a row would still win over the caller's.
  const [type, event_id, eventAction = action, eventLabel = label] = row
  return { ...categories[type], eventAction, eventLabel, event_id }
}

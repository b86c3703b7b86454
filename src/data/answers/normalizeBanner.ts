/*
 * Gives banners numeric ids, plain texts and real booleans. The buttons stay a record: each one is
 * normalized under the key it came with.
 */
import type { Banner } from '../records/content'
import { flagIfAny } from './flagOf'
import { listWith } from './listOf'
import { mapWith } from './mapWith'
import { normalizer } from './normalizer'
import { numberIfAny, numberOf } from './numberOf'
import { plainText, plainTextIfAny } from './plainText'

/** A slide of a slider or a banner of a listing. */
export const normalizeBanner = normalizer<Banner>({
  id: numberOf,
  banner_id: numberOf,
  title: plainTextIfAny,
  subtitle: plainTextIfAny,
  buttons: mapWith(normalizer<Banner['buttons'][string]>({ button_text: plainText })),
  is_banner_dark: flagIfAny,
  order_banner: numberIfAny,
})
/**
 * `null` gives an empty list, and a lone banner a list of one.
 */
export const normalizeBanners = listWith(normalizeBanner)

/*
 * Converts a strip's numbers and flags from the texts they may come as. Those that were not sent
 * are left off instead of becoming 0 or false, so readers can still tell "not said" from "no";
 * `id` alone among the numbers here falls back to 0.
 */
import type { ProductStretchMark } from '../records/product'
import { flagIfAny } from './flagOf'
import { listWith } from './listOf'
import { normalizeLevelPrices } from './normalizeDiscounts'
import { normalizer } from './normalizer'
import { numberIfAny, numberOf } from './numberOf'

/**
 * Taken from the strip's own type, so the two cannot drift apart.
 */
type Rule = ProductStretchMark['rules_info'][number]

/** A promotional strip, of a page or of a product. */
export const normalizeStretchMark = normalizer<ProductStretchMark>({
  id: numberOf,
  price: numberIfAny,
  count_days_mobile_download: numberIfAny,
  is_roll_up: flagIfAny,
  use_timer: flagIfAny,
  is_need_check_customer: flagIfAny,
  is_only_for_guest: flagIfAny,
  force_to_show_stretch: flagIfAny,
  force_to_show_details: flagIfAny,
  is_show_discount_as_individual_price: flagIfAny,
  rules_info: listWith(normalizer<Rule>({ discount_amount: numberIfAny })),
  prices_by_discount_levels: normalizeLevelPrices,
})

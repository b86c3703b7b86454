/*
 * Turns two offsets in days into one short Russian text, leaving out whatever both dates share.
 */
import { date } from '@/core/date'
import { shopTime } from '@/core/shopTime'
import type { ShippingMethodEstimate } from '@/data/records/checkout'
import { dayTitle } from './dayTitle'

const dayLength = 24 * 60 * 60 * 1000

/** When an order may come: "05-07 мая", "30 мая - 01 июня", "до 07 мая". The days are counted from today in Moscow. */
export function formatDeliveryDateRange(
  offer: Pick<ShippingMethodEstimate['extension_attributes'], 'min_delivery_date' | 'max_delivery_date'> | undefined,
  now = shopTime(),
) {
  const { min_delivery_date: min, max_delivery_date: max } = offer ?? {}
  // A bound of 0 counts as missing, like undefined: 0 and 3 give "до …". "5 мая" becomes "05 мая",
  // since the slices below expect two digits.
  const [first = '', latest = ''] = [min, max].map(days =>
    days ? dayTitle(date(now + days * dayLength, 'YYYY-MM-DD')).replace(/^\d /, '0$&') : '',
  )
  if (!first) return latest && `до ${latest}`
  if (!latest) return `от ${first}`
  if (first === latest) return latest
  const isSameMonth = first.slice(3) === latest.slice(3)
  return isSameMonth ? `${first.slice(0, 2)}-${latest}` : `${first} - ${latest}`
}

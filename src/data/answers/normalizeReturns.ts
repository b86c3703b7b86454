/*
 * Reads the form for a new return and the returns already made. In the form, orders, city_stores
 * and reasons are maps, so mapWith applies a normalizer to their values, while the items and
 * sources inside are lists. A single return and a page of them share normalizeReturn, so both have
 * the same shape.
 */
import type {
  ReturnableItem,
  ReturnableOrder,
  ReturnRequest,
  ReturnRequestForm,
  ReturnRequestItem,
} from '../records/return'
import { listOf, listWith } from './listOf'
import { mapWith } from './mapWith'
import { normalizer } from './normalizer'
import { numberIfAny, numberOf } from './numberOf'
import { plainText, withoutReferences } from './plainText'
import { textOf } from './textOf'
import { urlKeyIfAny } from './urlKeyIfAny'

type Stores = ReturnRequestForm['city_stores'][string]

/** What a new return can choose from. */
export const normalizeReturnForm = normalizer<ReturnRequestForm>({
  orders: mapWith(
    normalizer<ReturnableOrder>({
      entity_id: numberOf,
      items: listWith(
        normalizer<ReturnableItem>({
          item_id: numberOf,
          url_key: urlKeyIfAny,
          name: plainText,
          color: plainText,
          price: numberOf,
          return_amount: numberIfAny,
        }),
      ),
    }),
  ),
  city_stores: mapWith(
    normalizer<Stores>({
      city_id: numberOf,
      sources: listWith(normalizer<Stores['sources'][number]>({ name: plainText })),
    }),
  ),
  reasons: mapWith(plainText),
})

/**
 * The sums here are numbers even when not sent, unlike return_amount in the form, which may stay
 * undefined.
 */
export const normalizeReturn = normalizer<ReturnRequest>({
  id: numberOf,
  order_id: numberOf,
  increment_id: textOf,
  order_increment_id: textOf,
  store_name: plainText,
  address: plainText,
  grand_total: numberOf,
  shipping_amount: numberOf,
  discount_amount: numberOf,
  middlename: textOf,
  items: listWith(
    normalizer<ReturnRequestItem>({
      entity_id: numberOf,
      name: plainText,
      return_amount: numberOf,
      row_total: numberOf,
      // textOf comes first, so that withoutReferences gets a text even if no comment was sent.
      comment: comment => withoutReferences(textOf(comment)),
      images: listOf,
    }),
  ),
})

/** A page of returns. */
export const normalizeReturns = normalizer<{ items: ReturnRequest[]; total_count: number }>({
  items: listWith(normalizeReturn),
  total_count: numberOf,
})

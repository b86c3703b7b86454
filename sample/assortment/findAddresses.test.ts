/*
 * Looks only at the first suggestion for each typed term, with Москва as the customer's own city;
 * the order of the suggestions after it is not checked.
 */
import { expect, test } from 'vitest'
import { findAddresses } from './findAddresses'

test.for([
  ['каз', 'Респ Татарстан, г Казань'],
  ['нижний н', 'Нижегородская обл, г Нижний Новгород'],
  ['Тверская 7', 'г Москва, ул Тверская, д 7'],
  ['Казань, ул. Пушкина, д. 10/2, кв. 5', 'Респ Татарстан, г Казань, ул Пушкина, д 10/2, кв 5'],
  // A suggestion finds itself.
  ['Московская обл, г Королёв, пр-кт Мира, д 3', 'Московская обл, г Королёв, пр-кт Мира, д 3'],
  ['абракадабра', undefined],
])('"%s" suggests %s first', ([term, first]) => {
  expect(findAddresses(term!, 'Москва')[0]?.value).toBe(first)
})

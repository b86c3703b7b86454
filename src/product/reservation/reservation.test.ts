/*
 * Checks the plain functions behind a booking: which shops are listed with which sizes, which
 * phone number is used, and how dates inside texts are rewritten. Rows of shops are joined into
 * one string, so that their order and their sizes are compared at once.
 */
import { expect, test } from 'vitest'
import type { Customer } from '@/data/records/customer'
import type { ProductSize } from '@/data/records/product'
import type { ShoppingCenter } from '@/data/records/shoppingCenter'
import { getReservationPhone, getReservationShops, withReadableDate } from './reservation'

const shops = ['A', 'B', 'C'].map(source_code => ({ source_code }) as ShoppingCenter)
const size = (valueSize: number, ...shopSourceCodesForReservation: string[]) =>
  ({ valueSize, labelSize: String(valueSize), shopSourceCodesForReservation }) as ProductSize
/**
 * Size 46 is in no shop, and 48 only in one outside the list. Shop C has no size at all, so it
 * appears in no result.
 */
const sizes = [size(42, 'B', 'A'), size(44, 'B'), size(46), size(48, 'far away')]

test.for<[number | undefined, string]>([
  [42, 'A: 42, B: 42 44'],
  [44, 'B: 42 44'],
  [46, ''],
  [48, 'A: 42, B: 42 44'],
  [undefined, ''],
])('size %s can be booked in %s', ([sizeId, found]) => {
  const rows = getReservationShops(shops, sizes, sizeId)
  expect(
    rows.map(shop => `${shop.source_code}: ${shop.sizes.map(({ labelSize }) => labelSize).join(' ')}`).join(', '),
  ).toBe(found)
})

test.for<[object | null, string, string]>([
  [{ addresses: [{ telephone: '' }, { telephone: '+79001112233' }] }, '', '+79001112233'],
  [{ custom_attributes: [{ attribute_code: 'phone', value: '79001112244' }] }, '', '79001112244'],
  [{}, '+7 (900) 123-45-67', '+7 (900) 123-45-67'],
  [{}, '+7 (900) 123-45-6', ''],
  [null, '+7 (900) 123-45-67', ''],
])('%o with "%s" typed is told at %s', ([customer, typed, phone]) => {
  const record = customer && { addresses: [], custom_attributes: [], ...customer }
  expect(getReservationPhone(record as Customer | null, typed)).toBe(phone)
})

test('dates of the server are written as customers read them', () => {
  expect(withReadableDate('Следующую — с 2024-01-15')).toBe('Следующую — с 15.01.2024')
  // There is no month 99, so the text stays as it is.
  expect(withReadableDate('Артикул 2024-99-99')).toBe('Артикул 2024-99-99')
})

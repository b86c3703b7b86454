/*
 * Checks which typed streets match a point by its address or its station.
 */
import { expect, test } from 'vitest'
import type { PickupPoint } from '@/data/records/checkout'
import { checkAddressConformity } from './pickupPoints'

const point = { address: 'Москва, ул. Большая Дмитровка, 7', station: 'Охотный Ряд' } as PickupPoint

// «большая» is a stop word and «ул» is part of one, so neither finds anything.
test.for([
  ['Большая Дмитровка', true],
  ['ДМИТРОВКА', true],
  ['большая', false],
  ['Малая  Ордынка', false],
  ['ул', false],
  ['у метро Охотный Ряд', true],
  ['Охотный переулок', true],
  ['', false],
] as const)('"%s" finds the point: %s', ([street, isFound]) => {
  expect(checkAddressConformity(point, street)).toBe(isFound)
})

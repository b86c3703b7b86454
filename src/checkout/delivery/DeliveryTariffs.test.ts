/*
 * Checks the tariff table and its lookup by district, including an unknown and an absent id.
 */
import { expect, test } from 'vitest'
import { DeliveryTariffs, findTariffGroup } from './DeliveryTariffs'

test.for([
  [525, 5000, 50_000],
  [560, 8000, 30_000],
  [1, undefined, undefined],
  [undefined, undefined, undefined],
] as const)('district %s', ([district, freeDelivery, footerFullOnlinePayment]) => {
  const group = findTariffGroup(district)
  expect([group?.freeDelivery, group?.footerFullOnlinePayment]).toEqual([freeDelivery, footerFullOnlinePayment])
})

test('no district is in two groups; the Far East pays at once', () => {
  // `findTariffGroup` returns the first match, so a repeated id would hide the later group. A
  // repeat makes the set smaller than the list.
  const districts = DeliveryTariffs.list.flatMap(key => DeliveryTariffs[key].regionsIdList)
  expect(new Set(districts).size).toBe(districts.length)
  expect(DeliveryTariffs.inFarEast.value[2]).toMatchObject({
    from: 8000,
    onlinePayment: { courier: 'Бесплатно' },
    cashOnDelivery: { courier: 'нет доставки' },
  })
})

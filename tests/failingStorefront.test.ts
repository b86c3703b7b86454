import { expect } from 'vitest'
import type { Fault } from '../sample/Shop'
import { test } from './browserTest'

const faults: Omit<Fault, 'path'>[] = [{ do: 'fail' }, { do: 'lose' }, { do: 'rubbish' }, { do: 'delay', ms: 2_000 }]

test.for(faults)('the shop opens while its storefront answers with $do', async (fault, { storefront, openPage }) => {
  await storefront.addFault({ path: '/', ...fault })
  const page = await openPage('/shops', { expected: /Failed to load resource/ })
  expect(await page.getByRole('heading', { level: 1 }).textContent()).toBe('Магазины Вельмора')
})

test('the browser asks for the menus that the server did not get', async ({ storefront, openPage }) => {
  const menu = '/es/cms-block/identifier/vl_header'
  await storefront.addFault({ path: menu, do: 'fail', times: 1 })
  await openPage('/brands')
  await expect.poll(async () => (await storefront.getCalls(menu)).length).toBe(2)
})

import { expect } from 'vitest'
import type { Fault } from '../sample/Shop'
import { test } from './browserTest'

const faults: Omit<Fault, 'path'>[] = [{ do: 'fail' }, { do: 'lose' }, { do: 'rubbish' }, { do: 'delay', ms: 2_000 }]

test.for(faults)('the shop opens while its storefront answers with $do', async (fault, { openPage }) => {
  const page = await openPage('/brands', { faults: [{ path: '/', ...fault }], expected: /Failed to load resource/ })
  expect(await page.getByRole('heading', { level: 1 }).textContent()).toBe('Бренды')
})

test('the browser asks for the menus that the server did not get', async ({ openPage }) => {
  const menu = '/es/cms-block/identifier/vl_header'
  const calls: string[] = []
  await openPage('/brands', {
    faults: [{ path: menu, do: 'fail', times: 1 }],
    prepare: page => page.on('response', answer => calls.push(new URL(answer.url()).pathname)),
  })
  await expect.poll(() => calls).toContain(menu)
})

import axe from 'axe-core'
import { expect, inject } from 'vitest'
import { test } from './browserTest'

test.for([390, 1440])('at %i px every component fits and is open to everybody', async (width, { openPage }) => {
  const page = await openPage('/workbench', { width, baseURL: inject('workbenchUrl') })
  expect(await page.evaluate(() => document.documentElement.scrollWidth)).toBe(width)

  await page.evaluate(axe.source)
  const { violations } = await page.evaluate(() => (window as unknown as { axe: typeof axe }).axe.run())
  expect(violations.map(({ id, nodes }) => [id, ...nodes.map(({ html }) => html)])).toEqual([])
})

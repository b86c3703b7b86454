/*
 * Opens the workbench page, served at its own address, on a phone's and a desktop's width, and
 * checks overflow and accessibility.
 */
import { expect, inject } from 'vitest'
import { test } from './browserTest'
import { checkAccess } from './checkAccess'

test.for([390, 1440])('at %i px every component fits and is open to everybody', async (width, { openPage }) => {
  const page = await openPage('/workbench', { width, baseURL: inject('workbenchUrl') })
  expect(await page.evaluate(() => document.documentElement.scrollWidth)).toBe(width)

  await checkAccess(page, 'html')
})

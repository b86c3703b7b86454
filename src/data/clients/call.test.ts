/*
 * Checks which full address resolveApiUrl makes of a path. The function reads its config from the
 * store, so each row creates its store before it asks.
 */
import { createTestStore } from '@tests/createTestStore'
import { expect, test } from 'vitest'
import { resolveApiUrl } from './call'

const web = { baseUrl: 'https://shop.example', api: { url: 'https://api.example' } }
const phone = { ...web, isMobileApp: true }

test.for([
  ['browser', web, '/api/cart/pull', 'https://api.example/api/cart/pull'],
  ['browser', web, 'https://other.example/es/x', 'https://other.example/es/x'],
  ['phone', phone, '/api/cart/pull?next=/api/', 'https://shop.example/mobile-api/cart/pull?next=/api/'],
  ['phone', phone, '/elastic/x', 'https://shop.example/mobile-elastic/x'],
  ['phone', phone, 'https://other.example/es/x', 'https://other.example/mobile-es/x'],
  ['phone', { ...phone, api: { url: 'https://shop.example:8080' } }, '/es/x', 'https://shop.example:8080/mobile-es/x'],
] as const)('%s: %s %s', ([, config, path, url]) => {
  createTestStore(config)
  expect(resolveApiUrl(path)).toBe(url)
})

/*
 * Checks where short texts end up and how long a cookie stays readable. Each test makes a store
 * first, because its config picks the place. The last test then changes the page's address and the
 * clock.
 */
import { createTestStore } from '@tests/createTestStore'
import { afterEach, expect, test, vi } from 'vitest'
import type { BuildConfig } from '@/core/config'
import { keyValueStorage } from './keyValueStorage'

const page = (window as unknown as { happyDOM: { setURL(url: string): void } }).happyDOM
const address = location.href
/**
 * Unencoded, the semicolon would end the cookie early, and a bare percent sign is not valid
 * encoding.
 */
const city = JSON.stringify({ entity_id: 7, title: 'Казань; "=" 100%' })

afterEach(() => {
  // Runs before the address is restored, so the removal still applies to the host where the test
  // wrote.
  keyValueStorage.removeItem('city')
  page.setURL(address)
  vi.useRealTimers()
})

test.for<[string, 'cookies' | 'local storage', Partial<BuildConfig>]>([
  ['a browser', 'cookies', { isDev: false }],
  ['the phone app', 'local storage', { isMobileApp: true, isDev: false }],
  ['the phone app in development', 'cookies', { isMobileApp: true, isDev: true }],
])('%s keeps texts in %s', ([, place, config]) => {
  createTestStore(config)
  keyValueStorage.setItem('city', city)

  expect(keyValueStorage.getItem('city')).toBe(city)
  expect(localStorage.getItem('city')).toBe(place === 'local storage' ? city : null)

  keyValueStorage.removeItem('city')
  expect(keyValueStorage.getItem('city')).toBeNull()
})

test('a cookie lives as long as asked and never travels in the open', () => {
  createTestStore()
  vi.useFakeTimers()
  page.setURL('https://shop.example/kazan/cart')
  keyValueStorage.setItem('consent', 'true', { expires: 365 })
  keyValueStorage.setItem('city', city)

  // Written over https, the cookie got Secure, so a plain http page can't read it.
  page.setURL('http://shop.example/')
  expect(keyValueStorage.getItem('city')).toBeNull()

  page.setURL('https://shop.example/')
  // 364 days lie within the 365 asked for; two more make 366, past max-age.
  vi.advanceTimersByTime(364 * 24 * 3600 * 1000)
  expect(keyValueStorage.getItem('consent')).toBe('true')
  vi.advanceTimersByTime(2 * 24 * 3600 * 1000)
  expect(keyValueStorage.getItem('consent')).toBeNull()
})

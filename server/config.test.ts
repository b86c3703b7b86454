/*
 * Checks how settings from the environment become the server's configuration, and what of it a
 * browser gets. Each test hands `readServerConfig` a plain object, so that function doesn't read
 * `process.env`. Settings that a test leaves out take their defaults.
 */
import { expect, test } from 'vitest'
import { buildConfig, clientConfig, mergeConfig } from '@/core/config'
import { readServerConfig, renderConfig } from './config'

test('a browser draws with the configuration of the server, and never learns its inner addresses', () => {
  const settings = readServerConfig({ SITE_ORIGIN: 'https://shop.example', STOREFRONT_URL: 'http://inner:8080' })
  const kazan = { entity_id: 7, title: 'Казань', prefix_url: 'kazan', latitude: 55.8, longitude: 49.1 }
  const ofServer = { ...renderConfig(settings), bxCity: { availableCitiesEndpoint: '/es/cities', cityList: [kazan] } }

  const sent = JSON.stringify(clientConfig(ofServer))
  const ofBrowser = mergeConfig({ ...buildConfig }, JSON.parse(sent))

  // Two parts differ on purpose: `api` shrinks to an empty `url`, and `retry` is the build's, not
  // the server's two quick attempts. `toEqual` ignores undefined keys, which JSON drops.
  expect(ofBrowser).toEqual({ ...ofServer, api: { url: '' }, retry: buildConfig.retry })
  // Searching the raw text finds the host of `api.urlInternal` under whatever key it might slip
  // out.
  expect(sent).not.toContain('inner')
})

test.for([
  ['PORT', 'abc', '70000'],
  ['SITE_ORIGIN', 'shop.example', 'https://shop.example/path'],
  ['STOREFRONT_URL', 'abc', 'localhost:4560'],
  ['STOREFRONT_NAMES', '{bad', '["a"]', '{"unheard-of":"a"}', '{"header":""}', '{"header":1}'],
  ['CONTENT_HOSTS', 'https://a.example', 'a.example/b', 'a.example;script-src *', '*.a.example', 'a.example,'],
  ['RENDER_TIMEOUT', 'x', '0'],
  ['TRUSTED_PROXIES', 'abc', '10.0.0.0/99', '10.0.0.0/255.0.255.0', 'fd00::/255.0.0.0'],
  [
    'TRACKERS',
    '{bad',
    '{"unheard-of":{"script":"/a.js"}}',
    '{"gtm":{}}',
    '{"gtm":null}',
    '{"gtm":{"script":"/a.js","hosts":["a.example"]}}',
  ],
])('a wrong %s is named with its value and what is expected', ([name = '', ...values]) => {
  for (const value of values) {
    // For example `PORT is "70000"; expected: `. `toThrow` looks for a part of the message, so the
    // hint after it may change.
    const line = `${name} is ${JSON.stringify(value)}; expected: `
    expect(() => readServerConfig({ [name]: value })).toThrow(line)
  }
})

test('addresses come without a slash at their end, and networks in any usual form', () => {
  const settings = { SITE_ORIGIN: 'https://shop.example/', STOREFRONT_URL: 'http://inner:8080/shop/' }
  const TRUSTED_PROXIES = '10.0.0.0/8, 127.0.0.1, fd00::/8, loopback, 10.1.0.0/255.255.0.0'
  expect(readServerConfig({ ...settings, TRUSTED_PROXIES })).toMatchObject({
    siteOrigin: 'https://shop.example',
    storefrontUrl: 'http://inner:8080/shop',
    trustedProxies: TRUSTED_PROXIES,
  })
})

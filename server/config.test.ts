import { expect, test } from 'vitest'
import { buildConfig, clientConfig, mergeConfig } from '@/core/config'
import { readServerConfig, renderConfig } from './config'

test('a browser draws with the configuration of the server, and never learns its inner addresses', () => {
  const settings = readServerConfig({ SITE_ORIGIN: 'https://shop.example', STOREFRONT_URL: 'http://inner:8080' })
  const kazan = { entity_id: 7, title: 'Казань', prefix_url: 'kazan', latitude: 55.8, longitude: 49.1 }
  const ofServer = { ...renderConfig(settings), bxCity: { availableCitiesEndpoint: '/es/cities', cityList: [kazan] } }

  const sent = JSON.stringify(clientConfig(ofServer))
  const ofBrowser = mergeConfig({ ...buildConfig }, JSON.parse(sent))

  expect(ofBrowser).toEqual({ ...ofServer, api: { url: '' }, retry: buildConfig.retry })
  expect(sent).not.toContain('inner')
})

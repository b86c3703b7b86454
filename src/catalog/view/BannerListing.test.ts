/*
 * Checks that a banner's link keeps a name for screen readers: the title is the picture's `alt` at
 * first, and the link's `aria-label` once the video has replaced the picture.
 */
import { openApp } from '@tests/openApp'
import { expect, test } from 'vitest'
import type { Banner } from '@/data/records/content'
import BannerListing from './BannerListing.vue'

test('a banner tells where it leads, also once its video stands in place of the picture', async () => {
  const app = await openApp({ path: '/cart' })
  const banner = { click_url: '/catalog/platya', title: 'Вечер', image: 'a.jpg', video_state: 'ready', video: 'a.mp4' }
  const link = app.mount(BannerListing, { props: { banner: banner as Banner, isLazy: false } })
  expect(link.get('img').attributes('alt')).toBe('Вечер')
  // Committed after mounting, so the picture gives way in a banner already shown.
  app.store.commit('client-device/UPD_RENDER_VIDEO_ON_SITE_STATUS', true)
  await expect.poll(() => link.find('img').exists()).toBe(false)
  expect(link.get('a').attributes('aria-label')).toBe('Вечер')
})

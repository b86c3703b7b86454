/*
 * Compares the built link for a path on the site, a full address and an empty file.
 */
import { expect, test } from 'vitest'
import { videoLink } from './videoLink'

const site = { quality: '720', baseUrl: 'https://shop.example', isSupportWebm: true }

test.for([
  ['/media/{{size}}/a.webm', {}, 'https://shop.example/media/720/a.webm#t=0.1'],
  ['/media/{{size}}/a.webm', { isSupportWebm: false }, 'https://shop.example/media/720/a.mp4#t=0.1'],
  ['https://cdn.example/{{size}}/{{size}}.mp4', {}, 'https://cdn.example/720/{{size}}.mp4#t=0.1'],
  ['', {}, ''],
] as const)('%s %o', ([file, others, link]) => {
  // The case's own values are spread last, so `isSupportWebm: false` replaces the `true` of
  // `site`.
  expect(videoLink({ file, ...site, ...others })).toBe(link)
})

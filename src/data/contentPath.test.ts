/*
 * Checks that `contentPath` drops dot segments, keeps slashes and encodes the rest.
 */
import { expect, test } from 'vitest'
import { contentPath } from './contentPath'

// `a/./..//b` splits into `a`, `.`, `..`, an empty segment and `b`; the empty one stays, hence
// `a//b`.
test.for([
  ['about/contacts-pwa', 'about/contacts-pwa'],
  ['../../../api/user/me', 'api/user/me'],
  ['a/./..//b', 'a//b'],
  ['новинки?token=1#top', '%D0%BD%D0%BE%D0%B2%D0%B8%D0%BD%D0%BA%D0%B8%3Ftoken%3D1%23top'],
  [2, '2'],
] as const)('%s stays within the content', ([value, path]) => {
  expect(contentPath('/es/cms-page/{{key}}/{{value}}', 'id', value)).toBe(`/es/cms-page/id/${path}`)
})

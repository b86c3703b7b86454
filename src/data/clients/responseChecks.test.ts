/*
 * Feeds hand-made answers to `checkVaritiBlock` in an opened app: a `server` header whose text
 * names Variti, in any letter case, must throw and be logged, and other answers must pass.
 */
import { openApp } from '@tests/openApp'
import { expect, test } from 'vitest'
import { checkVaritiBlock } from './responseChecks'

test.for([
  ['fetch', new Headers({ server: 'VARITI/1.2' }), true],
  ['the phone', { Server: 'Variti' }, true],
  ['another server', { Server: 'nginx' }, false],
  ['no text', { Server: ['variti'] }, false],
  ['no headers', undefined, false],
] as const)('the bot protection is known by its name: %s', async ([, headers, isBlocked]) => {
  const { storefront } = await openApp()
  const check = () =>
    checkVaritiBlock({ headers: headers as Headers, url: '/api/user/me?token=secret' }, 'webTaskClient')
  if (!isBlocked) return expect(check).not.toThrow()
  expect(check).toThrow('Произошла сетевая ошибка')
  // The log may arrive later than the throw, hence the polling. `?token=secret` must be gone from
  // the logged address.
  await expect
    .poll(() => storefront.getLogs())
    .toContainEqual(
      expect.objectContaining({
        tags: ['varitiError', 'webTaskClient'],
        body: { requestUrl: '/api/user/me', applicationType: 'web' },
      }),
    )
})

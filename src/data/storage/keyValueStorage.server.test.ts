// @vitest-environment node
import { expect, test } from 'vitest'
import { type Application, setApplication } from '@/core/application'
import { keyValueStorage } from './keyValueStorage'

test('the server reads the cookies of the request and writes nothing', () => {
  const cookies = { city: 'Казань' }
  // A request context is enough here: on the server getItem looks only at its cookies and never
  // asks for a store.
  setApplication({ context: { cookies } } as unknown as Application)

  keyValueStorage.setItem('city', 'none')
  keyValueStorage.removeItem('city')
  expect(keyValueStorage.getItem('city')).toBe('Казань')
  expect(keyValueStorage.getItem('other')).toBeNull()
  // setItem and removeItem return before touching anything, so the request's object stays equal.
  expect(cookies).toEqual({ city: 'Казань' })
})

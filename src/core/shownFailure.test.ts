import { expect, test } from 'vitest'
import { shownFailure, unavailableText } from './shownFailure'

test.for([
  [new Error('Network Error'), 'Произошла сетевая ошибка'],
  [{ message: 'Request failed with status code 500' }, unavailableText],
  ['Response result is undefined', unavailableText],
  [{ message: 'Код устарел (SMS 12)' }, 'Код устарел (SMS 12)'],
  // The caller has a text of its own for this.
  [new Error(), ''],
  [undefined, ''],
] as const)('%o', ([failure, text]) => expect(shownFailure(failure)).toBe(text))

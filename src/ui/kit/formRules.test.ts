/*
 * Puts right and wrong values through the form rules. The empty text stands among the right ones
 * for e-mail, name and birthday, since only required turns it down.
 */
import { expect, test } from 'vitest'
import { isEmail, isName, isPastDay, required } from './formRules'

test.for([
  ['anna.petrova+shop@velmora.example', true],
  ['anna@xn--80a1acny.xn--p1ai', true],
  ['', true],
  ['anna@mail', false],
  ['anna@mаil.com', false], // a Russian "а"
  ['anna petrova@mail.com', false],
  ['anna@mail..com', false],
] as const)('an e-mail address: "%s" is %s', ([text, isRight]) => {
  expect(isEmail(text)).toBe(isRight)
})

test('nothing typed, chosen or ticked is missing', () => {
  expect(['', '  ', null, undefined, false, []].map(required)).not.toContain(true)
  // Zero counts as filled in, unlike false, and an empty object passes too: only strings and
  // arrays are looked into.
  expect(['a', 0, true, {}, ['a']].map(required)).not.toContain(false)
})

test('a name has letters, and hyphens between them', () => {
  expect(['Пётр', 'Алёна', 'Анна-Мария', 'Anne-Marie', ''].map(isName)).not.toContain(false)
  expect(['Анна Мария', 'Анна-', '-Анна', 'Анна--Мария', 'Анна2'].map(isName)).not.toContain(true)
})

test('nobody was born in days to come', () => {
  expect(['', '1991-03-05'].map(isPastDay)).not.toContain(false)
  expect(['2999-03-05', '0091-03-05', '05.03.1991'].map(isPastDay)).not.toContain(true)
})

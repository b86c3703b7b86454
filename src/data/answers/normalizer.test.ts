/*
 * Pins down how single values are converted, then how `normalizer` applies such conversions to a
 * record. The tables run every value through a pair of functions that differ only where a value is
 * missing: the `IfAny` one gives undefined, the `Of` one 0 or false.
 */
import { expect, test } from 'vitest'
import { flagIfAny, flagOf } from './flagOf'
import { listOf, listWith } from './listOf'
import { normalizer } from './normalizer'
import { numberIfAny, numberOf } from './numberOf'

test.for([
  ['7', 7, 7],
  ['1999.0000', 1999, 1999],
  [0, 0, 0],
  ['', undefined, 0],
  [null, undefined, 0],
  ['Бесплатно', 'Бесплатно', 'Бесплатно'],
])('a number may come as %o', ([sent, number, always]) => {
  expect([numberIfAny(sent), numberOf(sent)]).toEqual([number, always])
})

test.for([
  [true, true, true],
  [1, true, true],
  ['1', true, true],
  [false, false, false],
  [0, false, false],
  ['0', false, false],
  ['', false, false],
  [null, undefined, false],
])('a flag may come as %o', ([sent, flag, always]) => {
  expect([flagIfAny(sent), flagOf(sent)]).toEqual([flag, always])
})

test('a record gets the fields that are normalized, and keeps the others', () => {
  interface Shelf {
    id: number
    width?: number
    name: string
    things: { id: number }[]
    signs: string[]
  }
  const normalize = normalizer<Shelf>({
    id: numberOf,
    width: numberIfAny,
    // Gets the record as it was sent, so a missing name can be taken from `title`.
    name: (name, sent) => name || sent.title,
    things: listWith(normalizer<{ id: number }>({ id: numberOf })),
    signs: listOf,
  })
  const sent = { id: '4', width: '', title: 'Обувь', depth: null, things: { id: '5', color: 'red' }, signs: null }
  // Strict equality tells an absent field from an undefined one, so `width` and `depth` must
  // really be gone.
  expect(normalize(sent)).toStrictEqual({
    id: 4,
    name: 'Обувь',
    title: 'Обувь',
    things: [{ id: 5, color: 'red' }],
    signs: [],
  })
  // `name` reads `sent.title` without failing, because the normalizer hands over {} for `null`.
  expect(normalize(null)).toStrictEqual({ id: 0, things: [], signs: [] })
})

test('texts lose their character references, wherever they stand, but for those that are read as markup or JSON', () => {
  interface Note {
    title: string
    by: { name: string }
    lines: string[]
  }
  const normalize = normalizer<Note>({ lines: listOf })
  // Has no semicolon after `&region`, so it doesn't count as holding a reference and stays whole.
  const link = 'https://bank.example/?id=1&region=2'
  const sent = { title: 'A &amp;&nbsp;B &#171;C&#187;', by: { name: '&quot;Ко&quot;' }, lines: ['1 &amp; 2'], link }
  expect(normalize(sent)).toEqual({ title: 'A &\u00a0B «C»', by: { name: '"Ко"' }, lines: ['1 & 2'], link })
  // Each text has another reason to be kept: a tag, a brace, an escaped `&lt;`.
  const kept = { title: '<b>A &amp; B</b>', by: { name: '{"a":"&quot;"}' }, lines: ['1 &lt; 2 &amp; 3'] }
  expect(normalize(kept)).toEqual(kept)
})

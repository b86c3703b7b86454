/*
 * Expects separators and invisible marks to drop out, while ten digits starting with 4, or an
 * address, give "".
 */
import { expect, test } from 'vitest'
import { toTelephone } from './toTelephone'

test.for([
  ['89001234567', '+79001234567'],
  ['\u202a+7 900 123‑45‑67\u202c', '+79001234567'], // copied from contacts
  ['900.123.45.67', '+79001234567'],
  ['495 123-45-67', ''],
  ['79001234567@mail.example', ''],
])('"%s" is the phone "%s"', ([text, phone]) => expect(toTelephone(text)).toBe(phone))

/*
 * Puts pasted text into fields and checks what a listener on the field itself hears: plain text in
 * a text field, untouched text in a password's.
 */
import { expect, test } from 'vitest'
import { keepTypingPlain } from './keepTypingPlain'

// Listens on the window while the event goes down, thus ahead of the field's listener.
keepTypingPlain()

test.for([
  ['text', 'Анна\u00a0Мария\u2011Луиза', 'Анна Мария-Луиза'],
  ['text', '\u202aSPRING\u200b10\u202c', 'SPRING10'],
  ['password', 'тайна\u00a0—\u00a01', 'тайна\u00a0—\u00a01'],
])('a field of the type "%s" gets "%s" as "%s"', ([type, pasted, plain]) => {
  const input = document.body.appendChild(document.createElement('input'))
  input.type = type
  const heard: string[] = []
  input.addEventListener('input', () => heard.push(input.value))
  input.value = pasted
  input.dispatchEvent(new InputEvent('input', { bubbles: true }))
  expect(heard).toEqual([plain])
})

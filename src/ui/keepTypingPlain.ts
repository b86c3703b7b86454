/** The text as it looks: without marks that can't be seen, and with ordinary blanks and hyphens. */
export const plainText = (text: string) =>
  text
    .replace(/[\u00ad\u200b\u200e\u200f\u202a-\u202e\u2060-\u2069\ufeff]/g, '')
    .replace(/\p{Zs}/gu, ' ')
    .replace(/\p{Pd}/gu, '-')

/**
 * Text that was copied from contacts, letters or other pages would be refused by rules that seem to be met: a number, a
 * name, a code. So every field of one line gets it plain, before its component reads it. Passwords stay as they are.
 */
export function keepTypingPlain() {
  addEventListener('input', clean, true)
}

function clean({ target, isComposing }: Event & { isComposing?: boolean }) {
  if (!(target instanceof HTMLInputElement) || isComposing) return
  const { value, type, autocomplete, selectionStart } = target
  const plain = plainText(value)
  if (plain === value || !/^(text|tel|email|search)$/.test(type) || autocomplete.includes('password')) return
  target.value = plain
  if (selectionStart === null) return // an e-mail's field doesn't tell
  const caret = plainText(value.slice(0, selectionStart)).length
  target.setSelectionRange(caret, caret)
}

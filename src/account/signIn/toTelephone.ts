/**
 * "89001234567", "900 123-45-67" and "+7 (900) 123-45-67" become "+79001234567". Any other text, which is no mobile
 * number, becomes "".
 */
export function toTelephone(text: string) {
  const digits = /[\p{L}@]/u.test(text) ? '' : text.replace(/\D/g, '')
  return /^([78]\d|9)\d{9}$/.test(digits) ? `+7${digits.slice(-10)}` : ''
}

import { maskText } from './maskText'

export const phoneMask = '+# (###) ###-##-##'

/** The number as Russians mean it: it begins with +7, also where "8" or nothing was typed in front. */
export function phoneInputValue(value: string | number | null = '') {
  const text = String(value ?? '').replace(/^\+?8/, start => start.replace('8', '7'))
  const isRight = text === '+' || Number.parseInt(text.slice(0, 2), 10) === 7
  return isRight ? text : text.replace('+', '+7')
}

/** A whole number of another country, which the mask would make somebody's Russian one: "+375 29 123-45-67". */
export function isForeignPhone(text: string) {
  const digits = text.replace(/\D/g, '')
  return /^\s*\+\d/.test(text)
    ? digits.length > 7 && !/^(7|8\d{10}$)/.test(digits)
    : digits.length > 10 && !/^[78]/.test(digits)
}

/** Of a complete number. */
export const phoneLength = phoneMask.length

/** A stored number as the fields show it. */
export const phoneText = (phone?: string | number | null) => maskText(phoneMask, phoneInputValue(phone))

import { maskText } from './maskText'

export const phoneMask = '+# (###) ###-##-##'

/** The number as Russians mean it: it begins with +7, also where "8" or nothing was typed in front. */
export function phoneInputValue(value: string | number | null = '') {
  const text = String(value ?? '').replace(/^\+?8/, start => start.replace('8', '7'))
  const isRight = text === '+' || Number.parseInt(text.slice(0, 2), 10) === 7
  return isRight ? text : text.replace('+', '+7')
}

/** Of a complete number. */
export const phoneLength = phoneMask.length

/** A stored number as the fields show it. */
export const phoneText = (phone?: string | number | null) => maskText(phoneMask, phoneInputValue(phone))

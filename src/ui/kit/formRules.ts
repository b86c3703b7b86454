/** Rules for `useForm`. An empty text passes each of them but `required`, so that a field shows one message at a time. */

/** Something is filled in, chosen or ticked. */
export const required = (value: unknown) => {
  if (typeof value === 'string') return value.trim() !== ''
  return Array.isArray(value) ? value.length > 0 : value === 0 || !!value
}

export const matches = (pattern: RegExp) => (text: string) => text === '' || pattern.test(text)
export const minLength = (length: number) => (text: string) => text === '' || text.length >= length

/** Latin letters only: that finds a Russian "с" in "ivan@mail.com" too. */
export const isEmail = matches(/^[\w.!#$%&'*+/=?^`{|}~-]+@([a-z\d-]+\.)+[a-z][a-z\d-]+$/i)
const isDay = matches(/^(19|20)\d\d-\d\d-\d\d$/)
/** A day that has passed, as `BirthdayInput` gives it: "YYYY-MM-DD", from 1900 on. */
export const isPastDay = (day: string) => isDay(day) && (day === '' || new Date(day).getTime() < Date.now())
/** Russian or Latin letters, with hyphens between them: "Пётр", "Анна-Мария". */
export const isName = matches(/^[a-zа-яё]+(-[a-zа-яё]+)*$/i)
/** Such names with blanks between them: "Анна Мария Римская-Корсакова". */
export const areNames = (text: string) => text.trim().split(/\s+/).every(isName)

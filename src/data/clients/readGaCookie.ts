import { keyValueStorage } from '../storage/keyValueStorage'

/** The customer's id for Google Analytics. Its cookie holds a version and a depth in front of it: "GA1.2.123.456". */
export const readGaCookie = () => keyValueStorage.getItem('_ga')?.split('.').slice(2).join('.')

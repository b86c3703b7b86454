import { randomInt, randomUUID } from 'node:crypto'
import { Refusal } from '../answers'
import type { Shop } from '../Shop'
import { toPhone } from './customers'

/** What a confirmation code is for. */
export const purposes = { registration: 1, passwordReset: 2, phoneChange: 3, pushApproval: 5, bonuses: 6 }

export interface SentCode {
  token: string
  phone: string
  purpose: number
  code: string
}
/** Codes that can still be used. */
const newCodes = (): SentCode[] => []

export const getCodes = (shop: Shop) => shop.keep(newCodes)

/** "Sends" a code: prints it in the terminal. An earlier one for the same purpose is void. */
export function sendCode(shop: Shop, phone: string, purpose: number) {
  const codes = getCodes(shop)
  const sent = { token: randomUUID(), phone: toPhone(phone), purpose, code: String(randomInt(10_000)).padStart(4, '0') }
  const earlier = codes.findIndex(code => code.phone === sent.phone && code.purpose === purpose)
  if (earlier >= 0) codes.splice(earlier, 1)
  codes.push(sent)
  shop.print(`The code for +7${sent.phone} is ${sent.code}`)
  return sent.token
}

/** Each code works once. Some screens send it as a number, without its leading zeros. */
export function useCode(
  shop: Shop,
  purpose: number,
  { token, phone, code }: { token: string; phone: string; code: string | number },
) {
  const codes = getCodes(shop)
  const sent = codes.find(sent => sent.token === token && sent.purpose === purpose && sent.phone === toPhone(phone))
  if (!sent) throw new Refusal('Код устарел. Запросите новый')
  if (Number(sent.code) !== Number(code)) throw new Refusal('Неправильный код подтверждения')
  codes.splice(codes.indexOf(sent), 1)
}

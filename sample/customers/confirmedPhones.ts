import { randomUUID } from 'node:crypto'
import type { Shop } from '../Shop'
import { toPhone } from './customers'

/** Phones that their owners have confirmed, by the token that proves it. Each token works once. */
const newConfirmedPhones = () => new Map<string, string>()

export function keepConfirmedPhone(shop: Shop, phone: string) {
  const token = randomUUID()
  shop.keep(newConfirmedPhones).set(token, toPhone(phone))
  return token
}

export const isConfirmed = (shop: Shop, token: string | undefined, phone: string) =>
  shop.keep(newConfirmedPhones).get(token ?? '') === toPhone(phone)

export const dropConfirmedPhone = (shop: Shop, token: string) => shop.keep(newConfirmedPhones).delete(token)

export const forgetConfirmedPhones = (shop: Shop) => shop.keep(newConfirmedPhones).clear()

import { randomUUID } from 'node:crypto'
import { type Call, Refusal } from '../answers'
import { updateStanding } from '../orders/figures'
import type { Shop } from '../Shop'
import { getCustomers } from './customers'

/** The customers' ids by the tokens of their sessions. */
const newSessions = () => new Map<string, number>()

/** Signs a customer in on one more device; the answer is the session's token. */
export function openSession(shop: Shop, customerId: number) {
  const token = randomUUID()
  shop.keep(newSessions).set(token, customerId)
  const customer = getCustomers(shop).find(({ id }) => id === customerId)
  if (customer) updateStanding(shop, customer)
  return token
}

/** Ends the caller's session, or all sessions of the caller. */
export function endSession(call: Call, isEverywhere = false) {
  const sessions = call.shop.keep(newSessions)
  const { id } = customerOf(call)
  for (const [token, customerId] of sessions) {
    if (isEverywhere ? customerId === id : token === tokenOf(call)) sessions.delete(token)
  }
}

export const endAllSessions = (shop: Shop) => shop.keep(newSessions).clear()

/** Calls to the search index send the token in their body. */
function tokenOf({ headers, query, body }: Call): string {
  return headers.authorization?.replace('Bearer ', '') || query.token || Object(body).token || ''
}

/** The customer who calls. Refuses guests. */
export function customerOf(call: Call) {
  const customer = findCustomer(call, tokenOf(call))
  if (!customer) throw new Refusal(sessionExpired, 401)
  updateStanding(call.shop, customer)
  return customer
}

/** The customer who calls, or undefined for a guest. A token that is no longer good is refused all the same. */
export const customerOrGuest = (call: Call) => (tokenOf(call) ? customerOf(call) : undefined)

const findCustomer = ({ shop }: Call, token: string) =>
  getCustomers(shop).find(({ id }) => id === shop.keep(newSessions).get(token))

const sessionExpired = 'Ваша сессия устарела. Войдите ещё раз'

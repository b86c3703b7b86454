import type { RequestOptions } from '../../clients/client'
import type { UserState } from './user.everyPage'

/** Whose session it is or was. At a sign-out, this device first forgets the customer, and then tells the storefront. */
export type SessionOwner = Pick<UserState, 'token' | 'current'>

/** For a call in the name of somebody who has signed out already. */
export const inNameOf = ({ token }: SessionOwner): RequestOptions => ({
  headers: { Authorization: `Bearer ${token}` },
  asksForSession: true,
  isForEverybody: true,
})

import type { RequestOptions } from '../../clients/client'
import type { UserState } from './user.everyPage'

/** Whose session it is, or was: when somebody signs out, the storefront is told once this device has forgotten them. */
export type SessionOwner = Pick<UserState, 'token' | 'current'>

/** For a call in the name of who has signed out, whoever is there by now. */
export const inNameOf = ({ token }: SessionOwner): RequestOptions => ({
  headers: { Authorization: `Bearer ${token}` },
  asksForSession: true,
  isForEverybody: true,
})

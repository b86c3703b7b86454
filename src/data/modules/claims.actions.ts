import { createCollection } from '../storage/createCollection'
import { keyValueStorage } from '../storage/keyValueStorage'
import type { Store } from '../store'

/** What a visitor agreed to, or has been asked. */
export interface ClaimRecord {
  code: string
  created_at: string
  value: unknown
  description?: string
}
interface Claim {
  claimCode: string
}

/** The only consent so far: a cookie keeps it, even if the browser empties its local storage. */
const cookieKey = 'cookie-policy-viewed'
const claims = () => createCollection('claims')

export function set(_: Store, { claimCode, value, description }: Claim & Pick<ClaimRecord, 'value' | 'description'>) {
  if (value) keyValueStorage.setItem(cookieKey, String(value), { expires: 365 })
  const record: ClaimRecord = { code: claimCode, created_at: new Date().toISOString(), value, description }
  claims().setItem(claimCode, record).catch(console.error)
}

export function unset(_: Store, { claimCode }: Claim) {
  claims().removeItem(claimCode).catch(console.error)
}

export const check = async (_: Store, { claimCode }: Claim) =>
  keyValueStorage.getItem(cookieKey) ??
  (await claims()
    .getItem<ClaimRecord>(claimCode)
    .catch(error => {
      console.error(error)
      return null
    }))

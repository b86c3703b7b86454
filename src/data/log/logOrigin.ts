import { isServer } from '@/core/application'
import type { State } from '../store'

/** Who met a failure, and where. */
export const logOrigin = ({ user }: State) => ({
  user: user.current?.id ?? null,
  isClient: !isServer,
  href: isServer ? null : location.origin + location.pathname,
})

import type { BadgePlugin } from '@capawesome/capacitor-badge'
import { registerService } from './registerService'

const badge = registerService<Pick<BadgePlugin, 'checkPermissions' | 'set'>>('Badge', shell => shell.badge)

const setBadge = (count: number) => badge.set({ count })

/** The number on the app's icon, where the customer allows one. */
export async function updateBadgeCount(count: number) {
  const { display } = await badge.checkPermissions()
  if (display === 'granted') await setBadge(count)
}

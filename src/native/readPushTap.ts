import type { PushTapEvent } from './mindbox'

interface PushButton {
  uniqueKey: string
  url?: string
}
interface PushData {
  /** Only pushes of Mindbox have this and the next two. */
  uniqueKey?: string
  clickUrl?: string
  buttons?: PushButton[]
  /** The shop's own pushes on iOS: the page to open, and the push's id. */
  aps?: { category?: string }
  'gcm.notification.id'?: string
  /** The same on Android. */
  click_action?: string
  id?: string
}

/** What a tap on a push asks for: the page to open, and the push that the storefront wants to know as opened. */
export function readPushTap(
  { actionId, notification }: PushTapEvent,
  isIosApp: boolean,
): { address?: string; openedId?: string } {
  const data = notification.data as PushData | undefined
  if (!data) return {}
  if (data.uniqueKey) {
    if (actionId === 'dismiss') return {}
    const target =
      actionId === 'tap' ? { url: data.clickUrl } : data.buttons?.find(({ uniqueKey }) => uniqueKey === actionId)
    return target ? { address: target.url || '/' } : {}
  }
  return isIosApp
    ? { address: data.aps?.category, openedId: data['gcm.notification.id'] }
    : { address: data.click_action, openedId: data.id }
}

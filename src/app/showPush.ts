/** What the shop's pushes carry. */
export interface Push {
  id?: string
  title?: string
  body?: string
  icon?: string
  image?: string
  /** The page that a click opens. */
  click_action?: string
}

export const showPush = (registration: ServiceWorkerRegistration, push: Push) =>
  registration.showNotification(push.title ?? '', {
    body: push.body,
    icon: push.icon,
    image: push.image,
    data: push,
    requireInteraction: true,
  } as NotificationOptions)

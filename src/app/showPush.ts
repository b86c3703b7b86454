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

/** Notifications with the same tag take each other's place. */
export const tagOf = (push: Push) => push.id || JSON.stringify(push)

export const showPush = (registration: ServiceWorkerRegistration, push: Push) =>
  registration.showNotification(push.title ?? '', {
    body: push.body,
    icon: push.icon,
    image: push.image,
    data: push,
    tag: tagOf(push),
    requireInteraction: true,
  } as NotificationOptions)

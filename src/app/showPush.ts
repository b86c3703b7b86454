/** The data of the shop's push messages. */
export interface Push {
  id?: string
  title?: string
  body?: string
  icon?: string
  image?: string
  /** The address of the page that a click opens. */
  click_action?: string
}

/** A notification replaces an earlier one with the same tag. */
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

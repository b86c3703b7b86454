/** An address of this site, but not a file. */
const isPage = /^\/(?!\/)(?![^?#]*\.\w+([?#]|$))/

/** The link to another page of the shop that this click follows, unless the customer wants a new tab or a download. */
export function followedLink({ target, button, metaKey, ctrlKey, shiftKey, altKey }: MouseEvent) {
  const link = (target as Element).closest('a')
  const isPlain = !(button || metaKey || ctrlKey || shiftKey || altKey)
  return isPlain && link && !link.target && isPage.test(link.getAttribute('href') ?? '') ? link : undefined
}

import { onBeforeUnmount, onMounted } from 'vue'
import { useRouter } from 'vue-router'

/** An address of this site, but not a file. */
const isPage = /^\/(?!\/)(?![^?#]*\.\w+([?#]|$))/

/**
 * The one click listener for all links of header, menus and footer. They are plain `<a>`: each `RouterLink` costs a slow
 * phone nearly half a millisecond before the page answers, and the frame has a hundred links.
 */
export function useFollowLinks() {
  const router = useRouter()
  function follow(event: MouseEvent) {
    const link = (event.target as Element).closest('a')
    const href = link?.getAttribute('href') ?? ''
    if (!isPage.test(href) || link!.target || event.defaultPrevented) return
    // The customer wants a new tab or a download.
    if (event.button || event.metaKey || event.ctrlKey || event.shiftKey || event.altKey) return
    event.preventDefault()
    router.push(href)
  }
  onMounted(() => addEventListener('click', follow))
  onBeforeUnmount(() => removeEventListener('click', follow))
}

import { onBeforeUnmount, onMounted } from 'vue'
import { useRouter } from 'vue-router'
import { followedLink } from '../followedLink'

/**
 * The one click listener for all links of header, menus and footer. They are plain `<a>`: each `RouterLink` costs a slow
 * phone nearly half a millisecond before the page answers, and the frame has a hundred links.
 */
export function useFollowLinks() {
  const router = useRouter()
  function follow(event: MouseEvent) {
    const link = followedLink(event)
    if (!link || event.defaultPrevented) return
    event.preventDefault()
    router.push(link.getAttribute('href')!)
  }
  onMounted(() => addEventListener('click', follow))
  onBeforeUnmount(() => removeEventListener('click', follow))
}

import { isSessionOutdated } from '@/data/modules/user/isSessionOutdated'
import { userTokenKey } from '@/data/storage/userKeys'

/** Another tab may sign out, or sign somebody in: this page then begins anew, for whoever is there now. */
export function followOtherTabs() {
  const follow = () => void (isSessionOutdated() && location.reload())
  // Other keys change while the other tabs begin anew: a page that is still signing out would join them.
  window.addEventListener('storage', ({ key }) => key === userTokenKey && follow())
  // What has happened while nobody listened.
  window.addEventListener('pageshow', follow)
  document.addEventListener('visibilitychange', follow)
  follow()
}

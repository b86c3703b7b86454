import { buildConfig } from '@/core/config'
import { frameHosts } from '@/ui/content/frameHosts'

/**
 * Hosts that pages may use besides the shop's own. A service that needs one (maps, push, a tracker) adds it here;
 * browsers refuse every other.
 */
export const foreignHosts = {
  scripts: [] as string[],
  /** Pictures and videos. */
  media: [] as string[],
  /** Web push, where the shop has it. */
  connections: buildConfig.firebase
    ? ['https://firebaseinstallations.googleapis.com', 'https://fcmregistrations.googleapis.com']
    : [],
  /** Players and maps inside the shop's own content. */
  frames: frameHosts.flatMap(host => [`https://${host}`, `https://*.${host}`]),
}

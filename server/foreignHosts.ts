import { buildConfig } from '@/core/config'

/** The map service, where the shop has a key for it. */
const maps = buildConfig.yandex.mapSettings.apiKey
  ? ['https://api-maps.yandex.ru', 'https://*.maps.yandex.net', 'https://yandex.ru', 'https://yastatic.net']
  : []

const { podeliWidget } = buildConfig
const originOf = (address: string) => (address.startsWith('http') ? [new URL(address).origin] : [])

/**
 * Hosts that pages may use besides the shop's own. A service that needs one (maps, push) adds it here;
 * browsers refuse every other. Those of trackers and of the editors' content stand in the settings.
 */
export const foreignHosts = {
  scripts: [...maps, ...originOf(podeliWidget)],
  /** Pictures and videos. */
  media: [...maps, ...originOf(podeliWidget)],
  /** Besides the map: web push, where the shop has it. */
  connections: [
    ...maps,
    ...(buildConfig.firebase
      ? ['https://firebaseinstallations.googleapis.com', 'https://fcmregistrations.googleapis.com']
      : []),
  ],
}

import { buildConfig, type TrackerName, type TrackersConfig } from '@/core/config'

/** The sample storefront has a script in place of each and keeps what it is told. */
const standInOf = (name: TrackerName) => ({
  script: `/media/trackers/${name}.js`,
  account: `sample-${name}`,
  pixel: `/media/trackers/${name}.gif`,
})

const standIns: TrackersConfig = {
  gtm: standInOf('gtm'),
  googleAnalytics: standInOf('googleAnalytics'),
  yandex: standInOf('yandex'),
  rrocket: standInOf('rrocket'),
  vk: standInOf('vk'),
  adriver: standInOf('adriver'),
  adriverShops: standInOf('adriverShops'),
  topMail: standInOf('topMail'),
  customerEvents: standInOf('customerEvents'),
}

/** What the server's settings say, else what the build knows. */
export function readTrackers(setting = ''): TrackersConfig {
  if (setting === 'sample') return standIns
  return setting ? JSON.parse(setting) : buildConfig.trackers
}

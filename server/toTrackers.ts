import { type TrackerName, type TrackersConfig, trackerNames } from '@/core/config'
import { safeJsonParse } from '@/core/safeJsonParse'

/** In place of a tracker's script the sample storefront has one that keeps what it is told. */
const standInOf = (name: TrackerName) => ({
  script: `/media/trackers/${name}.js`,
  account: `sample-${name}`,
  pixel: `/media/trackers/${name}.gif`,
})
const standIns: TrackersConfig = Object.fromEntries(trackerNames.map(name => [name, standInOf(name)]))

/** A full address, or a path on the shop's own host. */
const isAddress = (text: unknown) => typeof text === 'string' && /^(https?:\/)?\/[^/]/.test(text)

/** The security policy has to name the hosts, or browsers refuse them. */
const isUsable = ({ script, pixel = script, hosts = [] }: Record<string, unknown>) =>
  Array.isArray(hosts) && [script, pixel, ...hosts].every(isAddress)

/** Reads the setting `TRACKERS`. Undefined for a wrong one. */
export function toTrackers(setting: string): TrackersConfig | undefined {
  if (setting === 'sample') return standIns
  const trackers = safeJsonParse<TrackersConfig>(setting)
  if (typeof trackers !== 'object' || !trackers || Array.isArray(trackers)) return
  const isKnown = Object.entries(trackers).every(
    ([name, settings]) => Object.hasOwn(standIns, name) && isUsable(Object(settings)),
  )
  return isKnown ? trackers : undefined
}

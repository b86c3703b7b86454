import { type TrackerName, type TrackersConfig, trackerNames } from '@/core/config'
import { safeJsonParse } from '@/core/safeJsonParse'

/** The sample storefront has a script in place of each and keeps what it is told. */
const standInOf = (name: TrackerName) => ({
  script: `/media/trackers/${name}.js`,
  account: `sample-${name}`,
  pixel: `/media/trackers/${name}.gif`,
})
const standIns: TrackersConfig = Object.fromEntries(trackerNames.map(name => [name, standInOf(name)]))

/** A full one, or a path of the shop's. */
const isAddress = (text: unknown) => typeof text === 'string' && /^(https?:\/)?\/[^/]/.test(text)

/** Browsers refuse a host that the policy can't name. */
const isUsable = ({ script, pixel = script, hosts = [] }: Record<string, unknown>) =>
  Array.isArray(hosts) && [script, pixel, ...hosts].every(isAddress)

/** What the server's settings say of trackers; nothing for what can't be meant. */
export function toTrackers(setting: string): TrackersConfig | undefined {
  if (setting === 'sample') return standIns
  const trackers = safeJsonParse<TrackersConfig>(setting)
  if (typeof trackers !== 'object' || !trackers || Array.isArray(trackers)) return
  const isKnown = Object.entries(trackers).every(
    ([name, settings]) => Object.hasOwn(standIns, name) && isUsable(Object(settings)),
  )
  return isKnown ? trackers : undefined
}

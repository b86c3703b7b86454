import { getStore } from '@/core/application'
import type { TrackerName } from '@/core/config'
import { onePerApplication } from './onePerApplication'

const getGate = onePerApplication(() => {
  let open = () => {}
  const isOpen = new Promise<void>(resolve => {
    open = resolve
  })
  return { isOpen, open }
})
/** Resolves once the storefront has said which trackers it uses, or could not. Nobody chooses a client before. */
const trackingConfigsLoaded = () => getGate().isOpen

export async function loadTrackingConfigs() {
  const { dispatch, state } = getStore()
  // Without a tracker there is nothing to ask.
  if (Object.keys(state.config.trackers).length) await dispatch('configs/loadConfigs', { key: 'tracking', size: 100 })
  getGate().open()
}

/** The back office writes "1" for yes. */
export const isTrue = (value?: string) => value === '1'

interface Choice<Client> {
  /** The settings without which it does nothing. */
  tracker: TrackerName | (() => TrackerName)
  /** Where the storefront's configuration holds the shop's account there, and the switch. */
  accountKey: string
  activeKey: string
  /** Loads the working client. */
  load(): Promise<Client>
  /** Has the same operations and does nothing. */
  empty: Client
}
/** Gives a tracker's client, chosen once for the life of the page. */
export function chooseClient<Client>({ tracker, accountKey, activeKey, load, empty }: Choice<Client>) {
  async function choose() {
    await trackingConfigsLoaded()
    const { state, getters } = getStore()
    const mapping = getters['configs/getTrackingConfigsMapping']
    const settings = state.config.trackers[typeof tracker === 'string' ? tracker : tracker()]
    const isOn = settings && mapping?.[accountKey] && isTrue(mapping[activeKey])
    return isOn ? load().catch(() => empty) : empty
  }
  return onePerApplication(choose)
}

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
/** Resolves once the storefront has said which trackers it uses, or has failed to. Clients are chosen only then. */
const trackingConfigsLoaded = () => getGate().isOpen

export async function loadTrackingConfigs() {
  const { dispatch, state } = getStore()
  // Without trackers, their settings aren't needed.
  if (Object.keys(state.config.trackers).length) await dispatch('configs/loadConfigs', { key: 'tracking', size: 100 })
  getGate().open()
}

/** The back office stores "1" for yes. */
export const isTrue = (value?: string) => value === '1'

interface Choice<Client> {
  /** The tracker that needs settings in `TRACKERS`: without them, the client does nothing. */
  tracker: TrackerName | (() => TrackerName)
  /**
   * The names of two settings in the storefront's configuration: the shop's account with the tracker, and the switch.
   */
  accountKey: string
  activeKey: string
  /** Loads the working client. */
  load(): Promise<Client>
  /** Has the same functions, which do nothing. */
  empty: Client
}
/** Gives a tracker's client. It is chosen once for each page load. */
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

import { onePerApplication } from '../onePerApplication'
import type { Receivers } from '../receivers'

const loadPlugin = onePerApplication(async () => {
  const { PerformanceAnalyticPlugin } = await import('./PerformanceAnalyticPlugin')
  return new PerformanceAnalyticPlugin()
})

/** Measures how long the app's own steps take. The storefront collects the results, so this needs no setting. */
export const performanceReceivers = {
  perfMarkStart: async (mark, at) => (await loadPlugin()).markStart({ startTime: at, ...mark }),
  async perfMarkEnd(mark, at, page) {
    const plugin = await loadPlugin()
    plugin.markEnd(mark, mark.endTime ?? at)
    plugin.measureTrack(mark, page)
  },
  async perfTrackExternal({ name, startTime }, at, page) {
    const plugin = await loadPlugin()
    plugin.externTrackEvent({ name, duration: performance.timeOrigin + at - startTime, endTime: at, page })
  },
} satisfies Receivers

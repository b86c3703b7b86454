import { getStore } from '@/core/application'
import { failureText } from '@/core/failureText'
import { getTaskClient } from '@/data/clients/client'
import { logToElk } from '@/data/log/logToElk'
import { buildDeviceId } from '@/data/modules/user/buildDeviceId'
import { publicAddress } from '../publicAddress'

interface MarkName {
  key: string
  /** Needed if there are several marks with the same key. */
  uniqId?: string
}
interface Timing {
  name?: string
  /** In milliseconds. */
  duration?: number
  eventUniqId?: string
  /** In milliseconds since the page was loaded. */
  endTime: number
  /** The address at that time. */
  page?: string
}

const postPeriod = 10_000
const longestShortTask = 100

const baseName = ({ key, uniqId }: MarkName) => (uniqId ? `${key}-${uniqId}` : key)

/** In the phone app, the route is behind the "#". */
function routePathOf(address: string) {
  const { hash, pathname } = new URL(address)
  return hash.startsWith('#/') ? hash.slice(1).replace(/\?.*/, '') : pathname
}

/** Describes the device. That is the same for everything that this page sends. */
function describeDevice() {
  const { state, getters } = getStore()
  const { mobileAppOsType, versionName } = state.config
  return {
    device: getters['client-device/getCurrentDevice'],
    browser: getters['client-device/getCurrentBrowser'],
    userAgent: navigator.userAgent,
    deviceUniqId: state.user.deviceUniqId || buildDeviceId({ uuid: String(Math.random()) }),
    mobileAppOsType: mobileAppOsType || 'web',
    versionName,
  }
}

/**
 * Measures how long customers wait: for steps that the app marks, for the first paint, and for long tasks. The timings
 * are collected and sent to the storefront together, at most every ten seconds.
 */
export class PerformanceAnalyticPlugin {
  private readonly isSupported = 'PerformanceObserver' in globalThis
  private readonly device = describeDevice()
  private eventList: object[] = []
  private postedAt = performance.now()

  constructor() {
    if (!this.isSupported) {
      const message = 'Не поддерживается PerfomanceObserver'
      logToElk({ type: 'error', tags: ['perfomance-observer'], message, body: this.device })
      return
    }
    this.observe({ type: 'measure' }, 'Measure observer not connected: ', entry => {
      const { eventUniqId, page } = (entry as PerformanceMeasure).detail ?? {}
      this.trackEntry(entry, { eventUniqId, page })
      performance.clearMeasures(entry.name)
    })
    // With `buffered`, tasks from before this call are reported, too.
    this.observe({ type: 'longtask', buffered: true }, 'Long task observer not connected: ', entry => {
      if (entry.duration > longestShortTask) this.trackEntry(entry, { name: 'longtask' })
    })
    const page = performance.getEntriesByType('navigation')[0]?.name
    for (const { name, startTime } of performance.getEntriesByType('paint')) {
      this.trackEvent({ name, duration: startTime, endTime: startTime, page })
    }
  }

  /** If a name is started twice, the first start counts. */
  markStart({ startTime, ...mark }: MarkName & { startTime: number }) {
    const name = `${baseName(mark)}Start`
    if (!this.isSupported || performance.getEntriesByName(name, 'mark').length) return
    performance.mark(name, { startTime, detail: { uniqId: mark.uniqId } })
  }

  markEnd(mark: MarkName, startTime: number) {
    if (this.isSupported) performance.mark(`${baseName(mark)}End`, { startTime, detail: { uniqId: mark.uniqId } })
  }

  /**
   * Measures the time up to the end mark. It begins at `startTime`, or else at a start mark: the one named
   * `defaultStartName`, or the mark's own.
   */
  measureTrack(measure: MarkName & { startTime?: number; defaultStartName?: string }, page: string) {
    if (!this.isSupported) return
    const { key, uniqId, startTime, defaultStartName } = measure
    const startMark = `${defaultStartName ?? baseName(measure)}Start`
    const endMark = `${baseName(measure)}End`
    if (startTime !== undefined || performance.getEntriesByName(startMark, 'mark').length) {
      const start = startTime !== undefined && startTime >= 0 ? startTime : startMark
      performance.measure(key, { start, end: endMark, detail: { eventUniqId: uniqId ?? String(Date.now()), page } })
    }
    performance.clearMarks(endMark)
    performance.clearMarks(startMark)
  }

  externTrackEvent(timing: Timing) {
    if (this.isSupported) this.trackEvent(timing)
  }

  private observe(options: PerformanceObserverInit, failure: string, track: (entry: PerformanceEntry) => void) {
    try {
      new PerformanceObserver(list => list.getEntries().forEach(track)).observe(options)
    } catch (error) {
      console.error(failure + failureText(error))
    }
  }

  private trackEntry({ name, startTime, duration }: PerformanceEntry, more: Partial<Timing>) {
    this.trackEvent({ name, duration, endTime: startTime + duration, ...more })
  }

  private trackEvent({ name = '', duration = 0, eventUniqId = '', endTime, page = location.href }: Timing) {
    const address = publicAddress(page)
    this.eventList.push({
      ...this.device,
      name,
      duration: Math.round(duration),
      eventUniqId,
      '@timestamp': Math.floor((performance.timeOrigin + endTime) / 1000) * 1000,
      routePath: routePathOf(address),
      location: address,
    })
    if (performance.now() - this.postedAt <= postPeriod) return
    const { eventList } = this
    this.postedAt = performance.now()
    this.eventList = []
    getTaskClient()
      .post('/api/ext/bx-metrics/save-client-metrics', { eventList })
      .catch(() => {})
  }
}

import { type CapacitorOptions, init } from '@sentry/capacitor'
import { init as initVue } from '@sentry/vue'
import type { App } from 'vue'
import { hideQueries } from '@/data/log/hideQueries'

/** Reports every twentieth error and visit, without the components' props and the addresses' queries. */
export function initCrashReporting(app: App, dsn: string) {
  const options: CapacitorOptions = {
    dsn,
    sampleRate: 0.05,
    tracesSampleRate: 0.05,
    siblingOptions: {
      vueOptions: { app, attachProps: false, attachErrorHandler: true, tracingOptions: { trackComponents: true } },
    },
    beforeSend: withoutQueries,
    beforeSendTransaction: withoutQueries,
  }
  init(options, initVue)
}

/** `sdkProcessingMetadata` holds objects of the service's own code, which can't be copied. */
function withoutQueries<Event extends { sdkProcessingMetadata?: object }>(event: Event): Event {
  const { sdkProcessingMetadata, ...told } = event
  return { ...hideQueries(told), sdkProcessingMetadata } as Event
}

import type { Call } from './call'
import { StorefrontTaskClient } from './StorefrontTaskClient'
import { sendFromShell } from './sendFromShell'

declare global {
  interface Window {
    /** The command function of Google Analytics; it calls back when its tracker is ready. */
    ga?: (callback: (tracker: { get(field: 'clientId'): string }) => void) => void
  }
}

/** The storefront API, called from the phone app. */
export class MobileAppTaskClient extends StorefrontTaskClient {
  private gaClientId?: string

  protected send<T>(call: Call) {
    return sendFromShell<T>(
      { ...call, body: call.body ?? (call.method === 'POST' ? {} : undefined) },
      'MobileAppTaskClient',
    )
  }

  protected readGaClientId() {
    if (!this.gaClientId) {
      window.ga?.(tracker => {
        this.gaClientId = tracker.get('clientId')
      })
    }
    return this.gaClientId
  }
}

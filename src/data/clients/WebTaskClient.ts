import { isServer } from '@/core/application'
import { keyValueStorage } from '@/data/keyValueStorage'
import type { Call } from './call'
import { StorefrontTaskClient } from './StorefrontTaskClient'
import { sendFromBrowser } from './sendFromBrowser'
import { untilDeadline } from './untilDeadline'

/** The storefront API, called from a browser or from the server that renders a page. */
export class WebTaskClient extends StorefrontTaskClient {
  protected send<T>(call: Call) {
    const answer = sendFromBrowser<T>(call, 'webTaskClient')
    return isServer ? untilDeadline(answer) : answer
  }

  /** The cookie holds a version and a depth in front of the id: "GA1.2.123.456". */
  protected readGaClientId() {
    return isServer ? undefined : keyValueStorage.getItem('_ga')?.split('.').slice(2).join('.')
  }
}

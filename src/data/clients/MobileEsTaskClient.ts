import type { Call } from './call'
import { SearchIndexTaskClient } from './SearchIndexTaskClient'
import { sendFromShell } from './sendFromShell'

/** The search index, called from the phone app. */
export class MobileEsTaskClient extends SearchIndexTaskClient {
  protected send<T>(call: Call) {
    return sendFromShell<T>(call, 'MobileEsTaskClient')
  }
}

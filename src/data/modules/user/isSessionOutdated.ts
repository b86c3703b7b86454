import { getStore } from '@/core/application'
import { readKeptUserToken } from '../../storage/tokens'

/** What this page shows belongs to somebody who is no longer there. */
export function isSessionOutdated() {
  const { local_data_loaded, token } = getStore().state.user
  return local_data_loaded && token !== (readKeptUserToken() ?? '')
}

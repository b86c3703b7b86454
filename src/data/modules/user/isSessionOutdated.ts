import { getStore } from '@/core/application'
import { readKeptUserToken } from '../../storage/tokens'

/** What this page shows belongs to somebody who is no longer there. A page that signs out knows its customer longest. */
export function isSessionOutdated() {
  const { local_data_loaded, token, isLogoutProcess } = getStore().state.user
  const kept = readKeptUserToken() ?? ''
  return local_data_loaded && token !== kept && !(isLogoutProcess && !kept)
}

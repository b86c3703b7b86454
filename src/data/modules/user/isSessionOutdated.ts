import { getStore } from '@/core/application'
import { readKeptUserToken } from '../../storage/tokens'

/** Whether somebody has signed in or out in another tab since: this page still shows what was before. */
export function isSessionOutdated() {
  const { local_data_loaded, token } = getStore().state.user
  return local_data_loaded && token !== (readKeptUserToken() ?? '')
}

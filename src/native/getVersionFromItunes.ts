import { getTaskClient } from '@/data/clients/client'
import type { Store } from '@/data/store'
import { logUpdateError } from './logUpdateError'

/** Calls back with the version that the App Store has, unless newer pages are about to be installed. */
export async function getVersionFromItunes(callback: (version: string) => void, { state }: Store) {
  if (state['client-device'].isReadyUpdateMobileApp) return
  try {
    const { version = '' } = await getTaskClient().get<{ version?: string }>('/api/ext/bx-mobile/check-version')
    callback(version)
  } catch (failure) {
    logUpdateError(failure, 'timeToUpdate', 'getVersionFromItunes')
  }
}

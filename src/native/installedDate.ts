import type { Directory } from '@capacitor/filesystem'
import { getStore } from '@/core/application'
import { filesystem } from './filesystem'

/** When the phone app was installed, in milliseconds since 1970: the folder of its documents is as old. 0 is unknown. */
export async function installedDate(): Promise<number> {
  if (!getStore().state.config.isMobileApp) return 0
  try {
    const { ctime } = await filesystem.stat({ path: '', directory: 'DOCUMENTS' as Directory })
    return ctime ?? 0
  } catch {
    return 0
  }
}

import { registerPlugin } from '@capacitor/core'
import type { Directory, FilesystemPlugin } from '@capacitor/filesystem'
import { getStore } from '@/core/application'

const filesystem = registerPlugin<Pick<FilesystemPlugin, 'stat'>>('Filesystem', {
  web: { stat: async () => ({ ctime: 0 }) },
})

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

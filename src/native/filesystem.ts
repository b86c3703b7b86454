import { registerPlugin } from '@capacitor/core'
import type { FilesystemPlugin } from '@capacitor/filesystem'

/** The phone's files. A browser has none. */
export const filesystem = registerPlugin<Pick<FilesystemPlugin, 'stat' | 'writeFile'>>('Filesystem')

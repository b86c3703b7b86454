import type { AppUpdatePlugin } from '@capawesome/capacitor-app-update'
import type { CapacitorUpdaterPlugin } from '@capgo/capacitor-updater'
import { registerService } from './registerService'

/** Puts newer pages into the app without a new version in the stores. */
export const updater = registerService<
  Pick<CapacitorUpdaterPlugin, 'notifyAppReady' | 'getLatest' | 'current' | 'download' | 'set' | 'next'>
>('CapacitorUpdater', shell => shell.updater as never)

/** Has Google Play install the newest version. */
export const storeUpdate = registerService<Pick<AppUpdatePlugin, 'getAppUpdateInfo' | 'performImmediateUpdate'>>(
  'AppUpdate',
  shell => shell.storeUpdate as never,
)

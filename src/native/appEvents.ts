import type { AppPlugin } from '@capacitor/app'
import { registerService } from './registerService'

/**
 * "appUrlOpen": the shell opened an address of the shop; "appStateChange": the app came to the front or left it;
 * "backButton": Android's own was pressed, and now does nothing by itself. `getInfo` tells which version is installed.
 */
export const appEvents = registerService<Pick<AppPlugin, 'addListener' | 'getInfo' | 'minimizeApp'>>(
  'App',
  ({ app }) => app,
)

import type { AppPlugin } from '@capacitor/app'
import { registerService } from './registerService'

/**
 * "appUrlOpen": the shell opened an address of the shop; "appStateChange": the app came to the front or left it;
 * "backButton": Android's button was pressed, the app itself has to go back. `getInfo` has the installed version.
 */
export const appEvents = registerService<Pick<AppPlugin, 'addListener' | 'getInfo' | 'minimizeApp'>>(
  'App',
  ({ app }) => app,
)

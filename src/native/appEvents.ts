import { App, type AppPlugin } from '@capacitor/app'

/**
 * "appUrlOpen": the shell opened an address of the shop; "appStateChange": the app came to the front or left it.
 * In a browser only the second happens, when the tab is shown or hidden.
 */
export const appEvents: Pick<AppPlugin, 'addListener'> = App

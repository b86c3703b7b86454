import { registerPlugin } from '@capacitor/core'
import type { PhoneShell } from './standIn/PhoneShell'

/**
 * A service of the phone's shell, by the name that its package has there. In a browser it is played by one object that
 * stands in for all of them. The service itself can't be what a promise gives: any name on it, "then" too, is a call.
 */
export const registerService = <Service extends object>(name: string, standIn: (shell: PhoneShell) => Service) =>
  registerPlugin<Service>(name, { web: async () => standIn((await import('./standIn/shell')).shell) })

import { registerPlugin } from '@capacitor/core'
import type { PhoneShell } from './standIn/PhoneShell'

/**
 * A service of the phone's shell, by the name that its package has there. In a browser one object stands in for all of
 * them. No promise may give the service itself: any name on it is a call, so `await` would call its `then`.
 */
export const registerService = <Service extends object>(name: string, standIn: (shell: PhoneShell) => Service) =>
  registerPlugin<Service>(name, { web: async () => standIn((await import('./standIn/shell')).shell) })

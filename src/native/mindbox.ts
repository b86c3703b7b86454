import { registerPlugin } from '@capacitor/core'

interface MindboxPlugin {
  getToken(): Promise<{ token: string }>
  getDeviceUUID(): Promise<{ uuid: string }>
}

/** The shell's push service of Mindbox. A browser has no token there. */
export const mindbox = registerPlugin<MindboxPlugin>('Mindbox', {
  web: {
    getToken: async () => ({ token: '' }),
    getDeviceUUID: async () => ({ uuid: '' }),
  },
})

import { registerPlugin } from '@capacitor/core'

export interface Credentials {
  username: string
  password: string
}

interface BiometricCredentialsPlugin {
  /** Whether this phone knows its owner by finger or face. */
  isAvailable(): Promise<{ isAvailable: boolean }>
  /** Shows the system's question. Rejects unless the owner passes it, with a text that has "cancel" for who turned away. */
  verifyIdentity(question: { reason: string; title: string; negativeButtonText: string }): Promise<unknown>
  /** Rejects with "No credentials found" when nothing is stored for this server. */
  getCredentials(store: { server: string }): Promise<Credentials>
  setCredentials(entry: Credentials & { server: string }): Promise<unknown>
  deleteCredentials(store: { server: string }): Promise<unknown>
}

/** The phone's secure store. A browser has none: its stand-in forgets everything with the page. */
export const biometricCredentials = registerPlugin<BiometricCredentialsPlugin>('NativeBiometric', {
  web: () => {
    const stored = new Map<string, Credentials>()
    return {
      isAvailable: async () => ({ isAvailable: true }),
      async verifyIdentity() {
        if (!confirm('Приложите палец или посмотрите в камеру')) throw new Error('User canceled')
      },
      async getCredentials({ server }: { server: string }) {
        const credentials = stored.get(server)
        if (!credentials) throw new Error('No credentials found')
        return credentials
      },
      async setCredentials({ server, username, password }: Credentials & { server: string }) {
        stored.set(server, { username, password })
      },
      async deleteCredentials({ server }: { server: string }) {
        stored.delete(server)
      },
    }
  },
})

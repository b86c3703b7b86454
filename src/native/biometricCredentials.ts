import { registerService } from './registerService'

export interface Credentials {
  username: string
  password: string
}

interface BiometricCredentialsPlugin {
  /** Whether this phone knows its owner by finger or face. */
  isAvailable(): Promise<{ isAvailable: boolean }>
  /** Shows the system's question. Rejects unless the owner is recognised; if they cancelled, the text has "cancel". */
  verifyIdentity(question: { reason: string; title: string; negativeButtonText: string }): Promise<unknown>
  /** Rejects with "No credentials found" when nothing is stored for this server. */
  getCredentials(store: { server: string }): Promise<Credentials>
  setCredentials(entry: Credentials & { server: string }): Promise<unknown>
  deleteCredentials(store: { server: string }): Promise<unknown>
}

/** The phone's secure store. */
export const biometricCredentials = registerService<BiometricCredentialsPlugin>(
  'NativeBiometric',
  shell => shell.credentials,
)

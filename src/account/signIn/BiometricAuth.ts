import { failureText } from '@/core/failureText'
import { logToElk } from '@/data/log/logToElk'
import { biometricCredentials, type Credentials } from '@/native/biometricCredentials'

const isSame = (one: Credentials, other: Credentials) =>
  one.username === other.username && one.password === other.password

/** The phone shows this text when it asks for finger or face. */
const question = 'Вход в приложение'

function logBiometricError(failure: unknown, tag: string, prefix: string) {
  logToElk({ type: 'error', tags: ['biometric', tag], message: `${prefix}. Ошибка: ${failureText(failure)}` })
}

/** Phone number and password of one customer, which the phone gives out only after it has checked its owner. */
export class BiometricAuth {
  /** The shop's address, under which the phone stores them. */
  private readonly server: string
  private isAvailable?: boolean

  constructor({ server }: { server: string }) {
    this.server = server
  }

  async updateAvailability() {
    this.isAvailable = (await biometricCredentials.isAvailable()).isAvailable
  }

  get isAvailableBiometricAuth() {
    return this.isAvailable
  }

  /** Both are empty when nothing is stored. */
  async getCredentials(): Promise<Credentials> {
    try {
      if (this.isAvailable) return await biometricCredentials.getCredentials({ server: this.server })
    } catch (failure) {
      if (!failureText(failure).includes('No credentials found')) {
        logBiometricError(failure, 'getCredentials', 'Ошибка при получении данных')
      }
    }
    return { username: '', password: '' }
  }

  /** Has the phone check its owner. Gives false if they refuse. */
  async verifyBiometric() {
    if (!this.isAvailable) return false
    try {
      await biometricCredentials.verifyIdentity({ reason: question, title: question, negativeButtonText: 'Отмена' })
      return true
    } catch (failure) {
      if (!failureText(failure).toLowerCase().includes('cancel')) {
        logBiometricError(failure, 'verifyBiometric', 'Ошибка при верификации')
      }
      return false
    }
  }

  async saveBiometricInfo(credentials: Credentials) {
    try {
      const stored = await this.getCredentials()
      if (isSame(stored, credentials)) return
      const isVerified = await this.verifyBiometric()
      // An outdated password is removed, even if the owner doesn't allow the new one to be stored.
      if (isVerified ? stored.username : stored.username === credentials.username) await this.deleteKeychain()
      if (isVerified) await biometricCredentials.setCredentials({ ...credentials, server: this.server })
    } catch (failure) {
      logBiometricError(failure, 'saveBiometricInfo', 'Ошибка при сохранении биометрии')
      throw failure
    }
  }

  async checkIsSameUserAuthOptions(credentials: Credentials) {
    return isSame(await this.getCredentials(), credentials)
  }

  async deleteKeychain() {
    await biometricCredentials.deleteCredentials({ server: this.server })
  }
}

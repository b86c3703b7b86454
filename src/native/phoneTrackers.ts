import { registerService } from './registerService'

export interface AppMetricaPlugin {
  activate(settings: { apiKey: string; logs: boolean }): Promise<void>
  reportEvent(event: { name: string; params?: object }): Promise<void>
  showProductDetailsEvent(event: object): Promise<void>
  addCartItemEvent(event: object): Promise<void>
  removeCartItemEvent(event: object): Promise<void>
  purchaseEvent(event: object): Promise<void>
}

export interface AdjustPlugin {
  /** Starts the service with the app's own token. */
  create(settings: {
    appToken: string
    environment: 'production'
    logLevel: 'INFO'
    /** Whether the app wants to hear of conversion values of iOS. */
    isSkad4ConversionValueCallbackRegistered: boolean
  }): Promise<void>
  trackEvent(event: { eventToken: string }): Promise<void>
}

// Neither has a package: the shell registers them by these names.
export const appMetricaPlugin = registerService<AppMetricaPlugin>('AppMetrica', shell => shell.appMetrica)
export const adjustPlugin = registerService<AdjustPlugin>('Adjust', shell => shell.adjust)

import { deviceOf } from './deviceOf'

/** Whether to offer the phone app: on Android phones, unless the customer has closed the offer lately. */
export const isInstallBannerDue = (userAgent: string, cookies: Record<string, string>) =>
  deviceOf(userAgent) === 'phone' && /android/i.test(userAgent) && !cookies['install-banner-closed']

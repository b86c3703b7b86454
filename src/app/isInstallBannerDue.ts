import { deviceOf } from './deviceOf'

/** An Android phone is offered the phone app, unless its owner has closed the offer lately. */
export const isInstallBannerDue = (userAgent: string, cookies: Record<string, string>) =>
  deviceOf(userAgent) === 'phone' && /android/i.test(userAgent) && !cookies['install-banner-closed']

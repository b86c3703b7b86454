/** The version of the phone app, as the stores show it. */
export const mobileAppVersion = '1.42.0'

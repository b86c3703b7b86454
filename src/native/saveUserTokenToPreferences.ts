import { Preferences } from '@capacitor/preferences'

/** Native code of the shell reads the token there. */
export const saveUserTokenToPreferences = (token: string) => Preferences.set({ key: 'user_token', value: token })

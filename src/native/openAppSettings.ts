import type { AndroidSettings, IOSSettings, NativeSettingsPlugin } from 'capacitor-native-settings'
import { registerService } from './registerService'

const nativeSettings = registerService<Pick<NativeSettingsPlugin, 'open'>>('NativeSettings', shell => ({
  open: async () => {
    await shell.settings.open()
    return { status: true }
  },
}))

/** Opens the app's page in the phone's settings, where a permission that was refused can still be given. */
export const openAppSettings = () =>
  nativeSettings.open({ optionAndroid: 'application_details' as AndroidSettings, optionIOS: 'app' as IOSSettings })

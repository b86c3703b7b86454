/**
 * What the phone's shell is made from: the README says how. `CapacitorConfig` of `@capacitor/cli` describes each field;
 * that package needs a newer Node than the app.
 */
const { VITE_TARGET = 'android', VITE_ANDROID_PACKAGE, IOS_BUNDLE_ID, UPDATE_URL = '', UPDATE_PUBLIC_KEY } = process.env

export default {
  appId: (VITE_TARGET === 'ios' ? IOS_BUNDLE_ID : VITE_ANDROID_PACKAGE) || 'com.example.shop',
  appName: 'Вельмора',
  webDir: `dist/${VITE_TARGET}`,
  plugins: {
    // The app's own calls go through the shell by themselves.
    CapacitorHttp: { enabled: false },
    PushNotifications: { presentationOptions: ['badge', 'sound', 'alert'] },
    CapacitorUpdater: {
      // The app asks the customer first. Without these two the updater works by itself and reports to its maker.
      autoUpdate: 'off',
      statsUrl: '',
      channelUrl: '',
      // Only pages that were signed with our private key may run: without a key there is no address to get any from.
      updateUrl: UPDATE_PUBLIC_KEY ? UPDATE_URL : '',
      publicKey: UPDATE_PUBLIC_KEY,
      httpsOnly: true,
    },
  },
}

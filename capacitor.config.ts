/**
 * What the phone's shell is made from: the README says how. `CapacitorConfig` of `@capacitor/cli` describes each field;
 * that package needs a newer Node than the app.
 *
 * What the projects need besides:
 * - links to the shop: Android an intent filter with autoVerify for the site's host, and /.well-known/assetlinks.json
 *   on the site; iOS the capability Associated Domains with applinks: and the host, and
 *   /.well-known/apple-app-site-association
 * - iOS 16.4 as the deployment target: older web views can't read the scripts
 * - pushes: Android google-services.json, POST_NOTIFICATIONS; iOS GoogleService-Info.plist, the capability Push
 *   Notifications, the two registration calls in AppDelegate
 * - scanner: Android CAMERA; iOS NSCameraUsageDescription
 * - city and shops nearby: Android ACCESS_COARSE_LOCATION, ACCESS_FINE_LOCATION; iOS
 *   NSLocationWhenInUseUsageDescription
 * - sign-in by finger or face: Android USE_BIOMETRIC; iOS NSFaceIDUsageDescription
 * - trackers: iOS NSUserTrackingUsageDescription
 * - newer pages without a new app: UPDATE_URL and UPDATE_PUBLIC_KEY when cap sync runs: an address that offers
 *   bundles, and the RSA key that proves who signed them
 * - Mindbox: a plugin of that name; without it the shop's own pushes still come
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

export type AppType = 'ios' | 'android' | 'appGallery'

/** Where customers get the phone app; `setting` names the page's address in the configuration. */
export const storePages = [
  {
    type: 'ios',
    name: 'appstore',
    badge: '/assets/icons/install/vl_appstore.png',
    setting: 'IOSInstallLink',
  },
  {
    type: 'android',
    name: 'Play market',
    badge: '/assets/icons/install/vl_googleplay.png',
    setting: 'androidInstallLink',
  },
  {
    type: 'appGallery',
    name: 'App Gallery',
    badge: '/assets/icons/install/appgalleryicon.svg',
    setting: 'appGalleryLink',
  },
] as const satisfies { type: AppType; name: string; badge: string; setting: string }[]

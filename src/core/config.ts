import type { City } from './City'

declare global {
  /** The settings of a build: environment variables, or lines of a file `.env`. All may be left out. */
  interface ImportMetaEnv {
    /** What the build is for. */
    readonly VITE_TARGET?: 'browser' | 'android' | 'ios'
    /** The shop's public origin, such as "https://shop.example": the phone app finds its server there. */
    readonly VITE_SITE_ORIGIN?: string
    /** Origin of the host that serves pictures while the storefront reports it as active. */
    readonly VITE_STATIC_ORIGIN?: string
    /** Origin of the sister shop; without it nobody is sent there. */
    readonly VITE_SISTER_SITE_ORIGIN?: string
    /** "stable" or "canary". */
    readonly VITE_RELEASE_CHANNEL?: string
    /** The address that takes log records, if not "/logger" on this site. */
    readonly VITE_LOG_COLLECTOR?: string
    /** The phone app's pages in the stores. */
    readonly VITE_GOOGLE_PLAY_LINK?: string
    readonly VITE_APP_STORE_LINK?: string
    readonly VITE_APP_GALLERY_LINK?: string
    /** Where customers write when they need help, the free phone line, and the company behind the shop. */
    readonly VITE_CONTACT_EMAIL?: string
    readonly VITE_HOTLINE?: string
    readonly VITE_COMPANY_NAME?: string
    /** The storefront's own name of the switch that lets the phone app renew its pages: "live-update" if left out. */
    readonly VITE_LIVE_UPDATE_SWITCH?: string
    /** The Android app's package, such as "com.example.shop": a link in the browser opens the app by it. */
    readonly VITE_ANDROID_PACKAGE?: string
    /** Key of Yandex Maps. */
    readonly VITE_YANDEX_MAPS_KEY?: string
    /** Counters of Yandex Metrica for the site and the two phone apps. */
    readonly VITE_YANDEX_DESKTOP_ID?: string
    readonly VITE_YANDEX_IOS_ID?: string
    readonly VITE_YANDEX_ANDROID_ID?: string
    readonly VITE_APPMETRICA_KEY?: string
    /** JSON: the tokens of Adjust, {"ios": {"appToken": "...", "login": "..."}, "android": {...}}, by `AdjustEvent`. */
    readonly VITE_ADJUST_TOKENS?: string
    /** Address of the Sentry project that the phone app tells of its crashes. */
    readonly VITE_CRASH_REPORTS?: string
    /** Address of the script with which Podeli offers to pay by instalments. */
    readonly VITE_PODELI_WIDGET?: string
    /** JSON: the trackers of other companies, `TrackersConfig`. A web server may name others in its own settings. */
    readonly VITE_TRACKERS?: string
    /** JSON and a list: `storefrontNames` and `contentHosts` below. A web server may have others in its own settings. */
    readonly VITE_STOREFRONT_NAMES?: string
    readonly VITE_CONTENT_HOSTS?: string
    /** JSON: the settings that Firebase shows for a web app. Without them there is no web push. */
    readonly VITE_FIREBASE?: string
  }
}

const target = import.meta.env.VITE_TARGET ?? 'browser'
const phone = target === 'browser' ? '' : target

const siteOrigin = import.meta.env.VITE_SITE_ORIGIN || 'http://localhost:3000'
/** A browser asks the host that its page came from; the phone app has to name it. */
const ownOrigin = phone && siteOrigin

/**
 * The one configuration object of the client. The server may replace whole sections of it in the page that it sends;
 * after the start nothing writes to it. It is part of every first load: what only some screens need stands beside them,
 * such as `vlr_seo` and the paths of calls in data/endpoints.
 */
export const buildConfig = {
  isIosApp: target === 'ios',
  isAndroidApp: target === 'android',
  /** Either of them. */
  isMobileApp: target !== 'browser',
  /** "android", "ios", or in a browser empty. The next one is the same. */
  mobileAppOsType: phone,
  mobileType: phone,
  /** During development the phone app, too, keeps small values in cookies. */
  isDev: import.meta.env.DEV,
  demomode: false,
  versionName: import.meta.env.VITE_RELEASE_CHANNEL || 'stable',

  /** Origin of absolute links: canonical addresses, shared products, media files. */
  baseUrl: siteOrigin,
  crossDomainHost: import.meta.env.VITE_SISTER_SITE_ORIGIN ?? '',
  api: { url: ownOrigin } as ApiConfig,
  logger: { endpoint: import.meta.env.VITE_LOG_COLLECTOR || `${ownOrigin}/logger` },
  androidInstallLink: import.meta.env.VITE_GOOGLE_PLAY_LINK || 'https://play.google.com/store/apps',
  IOSInstallLink: import.meta.env.VITE_APP_STORE_LINK || 'https://apps.apple.com',
  appGalleryLink: import.meta.env.VITE_APP_GALLERY_LINK || 'https://appgallery.huawei.com',
  iosUpdateUrl: import.meta.env.VITE_APP_STORE_LINK || 'https://apps.apple.com',

  /** After a network failure: attempts in all, and the milliseconds between them. */
  retry: { limit: 3, delay: 500 },
  /** Answers of the search index are kept in memory, up to this many megabytes. */
  isEnabledMemoryStorage: true,
  server: { elasticMemoryCacheQuotaMb: 10 },

  modules: {
    /** Store modules that load with a page, by its `rootComponent`: the first key that is a word of it counts. */
    lazyLoad: {
      catalog: ['category'],
      home: ['homepage'],
      delivery: ['delivery'],
      myAccount: ['user'],
      product: ['product'],
      cart: ['user', 'basket', 'bonuses', 'stretch-marks'],
      checkout: ['user', 'bonuses', 'vl-checkout'],
    } as Record<string, string[]>,
  },

  defaultStoreCode: '',
  /** Local collections are shared by all store views. */
  storeViews: { commonCache: true },
  i18n: {
    /** Key of the currency sign's text. */
    currencySign: 'RUB',
    /** "append" puts the sign behind the amount, anything else before it. */
    currencySignPlacement: 'append',
  },
  /** Drivers of local collections by name, and texts in the keys that may go when the storage is full. */
  localCollections: {} as LocalCollectionsConfig,

  productsPerPage: 12,
  products: {
    /** Attributes that every listing offers as filters. `sortFilters` decides which stand above the products. */
    defaultFilters: [
      'product_size',
      'price',
      'color_swatches',
      'manufacturer',
      'source_code',
      'available_channels',
      'labels',
    ],
    /** Picture of an order's or cart's line while the browser is offline. */
    thumbnails: { width: 645, height: 942 },
  },
  images: {
    /** The service that resizes pictures: size and path follow. */
    baseUrl: `${ownOrigin}/mobile-img/`,
    /** The same on the static host; empty when there is none. */
    baseStaticUrl: import.meta.env.VITE_STATIC_ORIGIN ? `${import.meta.env.VITE_STATIC_ORIGIN}/img/` : '',
    /** True: the paths of pictures are used as they are, without the service. */
    useExactUrlsNoProxy: false,
    productPlaceholder: '/assets/images/placeholders/placeholder.png',
    /** Photos in reviews; the size is in bytes. */
    uploadFileFormatList: ['jpeg', 'png'],
    reviewMaxImageSize: 10485760,
  },
  /** SKU of the order line that stands for the delivery. */
  entities: { product: { productDeliverySku: '999111777' } },
  /** The content page that has the home page's title and description. */
  homepage: { cmsPageId: 2 },

  /** What each storefront names as it likes. */
  storefrontNames: {
    /** Path of the home page's settings in its configuration. */
    homepage: 'vlr_home/segments',
    /** Blocks of the editors: links of the header, menu of the footer, and the service on "/akit". */
    header: 'vl_header',
    footer: 'vl_footer_menu',
    akit: 'akit',
    ...JSON.parse(import.meta.env.VITE_STOREFRONT_NAMES || '{}'),
  } as StorefrontNames,
  /** Pictures, videos and framed pages of these hosts, and of their subdomains, may stand in what the editors write. */
  contentHosts: (
    import.meta.env.VITE_CONTENT_HOSTS || 'youtube.com,youtube-nocookie.com,rutube.ru,vkvideo.ru,yandex.ru'
  ).split(/[\s,]+/),
  cms_block: { singleBlockEndpoint: '/es/cms-block/{{key}}/{{value}}' },
  cms_page: { singlePageEndpoint: '/es/cms-page/{{key}}/{{value}}' },
  cart: {
    recommendations_idfmc_list: '/api/cart/recommendation/:quoteId',
    /** Picture of an order's or cart's line. */
    thumbnails: { width: 150, height: 150 },
  },
  bxCity: {
    availableCitiesEndpoint: '/es/cities',
    /** Comes with the page, or is loaded at the start: routes need the cities' prefixes. */
    cityList: [] as City[],
  },
  shoppingCenters: { loadEndpoint: '/api/ext/bx-shopping-centers/load-shopping-centers' },

  /** Address of the script that offers to pay by instalments; without one nothing is offered. */
  podeliWidget: import.meta.env.VITE_PODELI_WIDGET ?? '',
  yandex: {
    mapSettings: {
      apiKey: import.meta.env.VITE_YANDEX_MAPS_KEY ?? '',
      lang: 'ru_RU',
      coordorder: 'latlong',
      enterprise: false,
      version: '2.1',
    },
    desktopId: Number(import.meta.env.VITE_YANDEX_DESKTOP_ID ?? 0),
    iosId: Number(import.meta.env.VITE_YANDEX_IOS_ID ?? 0),
    androidId: Number(import.meta.env.VITE_YANDEX_ANDROID_ID ?? 0),
  },
  appMetricApiKey: import.meta.env.VITE_APPMETRICA_KEY ?? '',
  firebase: JSON.parse(import.meta.env.VITE_FIREBASE || 'null') as FirebaseSettings | null,
  trackers: JSON.parse(import.meta.env.VITE_TRACKERS || '{}') as TrackersConfig,
  /** What the server is told when a web push has arrived or was opened. */
  webPush: { statusList: { received: 5, opened: 6 } },
}

export type BuildConfig = typeof buildConfig

interface ApiConfig {
  /** Origin of the storefront API and the search index; empty is the page's own. */
  url: string
  /** Only while the server renders: it asks the storefront at an address of its own. */
  hasApiHostEnv?: boolean
  urlInternal?: string
  /** Milliseconds that a call may take there. */
  timeout?: number
}

export type StorefrontNames = Record<'homepage' | 'header' | 'footer' | 'akit', string>

interface LocalCollectionsConfig {
  defaultDrivers?: Record<string, string>
  keysForClear?: string[]
}

interface FirebaseSettings {
  apiKey: string
  authDomain?: string
  projectId: string
  storageBucket?: string
  messagingSenderId: string
  appId: string
  measurementId?: string
}

/** A tracker without settings is off. */
export type TrackersConfig = Partial<Record<TrackerName, TrackerSettings>>
export const trackerNames = [
  'gtm',
  'googleAnalytics',
  'yandex',
  'rrocket',
  'vk',
  'adriver',
  // A second script of adriver, for the page with all shops.
  'adriverShops',
  'topMail',
  'customerEvents',
] as const
export type TrackerName = (typeof trackerNames)[number]

interface TrackerSettings {
  /** Address of its script. */
  script: string
  /** The shop's number or name with that company, unless the storefront's configuration has it. */
  account?: string
  /** Address of the picture with which it counts a visit. */
  pixel?: string
  /** Further origins that its script uses. Browsers refuse all others. */
  hosts?: string[]
}

/** Replaces whole sections of the configuration, in the same object. */
export const mergeConfig = (config: BuildConfig, sections?: Partial<BuildConfig>): BuildConfig =>
  Object.assign(config, sections)

/** The sections that a rendered page brings to its browser: the server's settings may differ from the build's. */
export const clientConfig = ({
  baseUrl,
  podeliWidget,
  bxCity,
  localCollections,
  trackers,
  storefrontNames,
  contentHosts,
}: BuildConfig): Partial<BuildConfig> => ({
  baseUrl,
  podeliWidget,
  bxCity,
  localCollections,
  trackers,
  storefrontNames,
  contentHosts,
})

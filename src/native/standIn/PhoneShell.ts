import { type PermissionState, WebPlugin } from '@capacitor/core'
import type { Credentials } from '../biometricCredentials'
import { getBrowserPosition } from '../browserPosition'

/** A service that sends events to the app. */
class Service extends WebPlugin {
  /** An event waits for its first listener, as on a phone: it may be what started the app. */
  tell(event: string, data: object) {
    this.notifyListeners(event, data, true)
  }
}

type Question = 'push' | 'camera' | 'tracking' | 'location'
export interface PushTap {
  data: Record<string, unknown>
  /** "dismiss", or the key of one of the push's buttons. */
  actionId?: string
}
interface Bundle {
  id: string
  version: string
}

/** A phone on which the app has just been installed. */
const newPhone = () => ({
  /** What the phone's settings say; "prompt" is not asked yet. */
  permissions: { push: 'prompt', camera: 'prompt', tracking: 'prompt', location: 'prompt' } as Record<
    Question,
    PermissionState
  >,
  /** What the customer will answer. */
  answers: { push: 'granted', camera: 'granted', tracking: 'granted', location: 'granted' } as Record<
    Question,
    PermissionState
  >,
  badge: 0,
  isMinimized: false,
  statusBar: 'DEFAULT',
  isSwipeBackOn: false,
  reviewRequests: 0,
  /** How often the phone's settings, and the update of its shop, were opened. */
  settingsOpened: 0,
  storeUpdates: 0,
  hasStoreUpdate: false,
  appVersion: '2.0.0',
  /** API level of an Android; from 33 on the customer is asked whether pushes may come. */
  androidSDKVersion: 34,
  identifier: crypto.randomUUID() as string,
  bundle: { id: 'builtin', version: 'builtin' } as Bundle,
  nextBundle: undefined as Bundle | undefined,
  /** The newest bundle there is. A lost one breaks off while it loads. */
  offer: undefined as { version: string; url: string; isLost?: boolean } | undefined,
  /** What starts the app the next time. */
  launch: undefined as { url?: string; push?: PushTap } | undefined,
})

/** What iOS calls the answers to its question about tracking. */
const trackingWords = {
  granted: 'authorized',
  denied: 'denied',
  prompt: 'notDetermined',
  'prompt-with-rationale': 'notDetermined',
} as const

interface DialogText {
  title?: string
  message: string
}
const joined = (...lines: (string | undefined)[]) => lines.filter(Boolean).join('\n\n')

const storageKey = 'phone-shell'

/**
 * Plays the phone's shell in a browser, for tests and from the console: `shell.tapPush({ data })`,
 * `shell.permissions.camera = 'denied'`. What it knows outlives a reload.
 */
export class PhoneShell {
  phone = { ...newPhone(), ...JSON.parse(sessionStorage.getItem(storageKey) ?? '{}') } as ReturnType<typeof newPhone>

  constructor() {
    addEventListener('pagehide', () => sessionStorage.setItem(storageKey, JSON.stringify(this.phone)))
    const { launch, nextBundle } = this.phone
    if (nextBundle) Object.assign(this.phone, { bundle: nextBundle, nextBundle: undefined })
    this.phone.launch = undefined
    if (launch?.url) this.openLink(launch.url)
    if (launch?.push) this.tapPush(launch.push)
  }

  /** Forgets everything, listeners too. */
  async reset() {
    this.phone = newPhone()
    const services = [this.app, this.push, this.mindbox, this.scanner]
    await Promise.all(services.map(service => service.removeAllListeners()))
  }
  get permissions() {
    return this.phone.permissions
  }
  get answers() {
    return this.phone.answers
  }

  /** The app is started anew, by a link or a push if one is given. */
  start(launch?: { url?: string; push?: PushTap }) {
    this.phone.launch = launch
    location.reload()
  }
  openLink(url: string) {
    this.app.tell('appUrlOpen', { url })
  }
  /** The app comes back to the front, or leaves it. */
  setActive(isActive: boolean) {
    this.app.tell('appStateChange', { isActive })
  }
  /** Android's own button. */
  pressBack(canGoBack = navigation.canGoBack) {
    this.app.tell('backButton', { canGoBack })
  }
  /** A push arrives while the app is open. */
  deliverPush(data: PushTap['data']) {
    this.push.tell('pushNotificationReceived', { id: '', data })
  }
  tapPush({ data, actionId = 'tap' }: PushTap) {
    const tap = { actionId, notification: { id: '', data } }
    if (data.uniqueKey) this.mindbox.tell('pushClicked', tap)
    else this.push.tell('pushNotificationActionPerformed', tap)
  }
  /** Holds a barcode before the camera. */
  showBarcode(rawValue: string) {
    if (this.camera) this.scanner.tell('barcodesScanned', { barcodes: [{ rawValue, displayValue: rawValue }] })
  }
  offerUpdate(version: string, isLost = false) {
    this.phone.offer = { version, url: `https://updates.example/${version}.zip`, isLost }
  }

  private async ask(question: Question) {
    if (this.permissions[question] === 'prompt') this.permissions[question] = this.answers[question]
    return this.permissions[question]
  }

  readonly app = Object.assign(new Service(), {
    getInfo: async () => ({ version: this.phone.appVersion, name: 'Вельмора', id: 'shop', build: '1' }),
    minimizeApp: async () => {
      this.phone.isMinimized = true
    },
  })

  readonly push = Object.assign(new Service(), {
    checkPermissions: async () => ({ receive: this.permissions.push }),
    requestPermissions: async () => ({ receive: await this.ask('push') }),
    register: async () => this.push.tell('registration', { value: 'phone-token' }),
  })
  readonly fcm = { getToken: async () => ({ token: 'phone-token' }) }
  readonly mindbox = Object.assign(new Service(), {
    registerForRemoteNotifications: async () => ({ receive: await this.ask('push') }),
    registerPushHandler: async () => {},
    getToken: async () => ({ token: '' }),
    getDeviceUUID: async () => ({ uuid: '' }),
  })

  readonly badge = {
    checkPermissions: async () => ({ display: this.permissions.push }),
    set: async ({ count }: { count: number }) => {
      this.phone.badge = count
    },
  }
  readonly device = {
    getInfo: async () => ({
      model: navigator.platform,
      platform: 'web',
      operatingSystem: 'unknown',
      osVersion: '',
      manufacturer: navigator.vendor,
      isVirtual: false,
      webViewVersion: '',
      androidSDKVersion: this.phone.androidSDKVersion,
    }),
    getId: async () => ({ identifier: this.phone.identifier }),
  }
  readonly dialog = {
    confirm: async ({ title, message }: DialogText) => ({ value: confirm(joined(title, message)) }),
    prompt: async ({ title, message }: DialogText) => {
      const value = prompt(joined(title, message))
      return { value: value ?? '', cancelled: value === null }
    },
  }
  readonly geolocation = {
    requestPermissions: () => this.ask('location'),
    getCurrentPosition: async (options: PositionOptions) => {
      if ((await this.ask('location')) === 'denied') throw new Error('Location permission was denied')
      return getBrowserPosition(options)
    },
  }
  /** The phone's secure store. This one forgets everything when the page is reloaded. */
  private readonly stored = new Map<string, Credentials>()
  readonly credentials = {
    isAvailable: async () => ({ isAvailable: true }),
    verifyIdentity: async () => {
      if (!confirm('Приложите палец или посмотрите в камеру')) throw new Error('User canceled')
    },
    getCredentials: async ({ server }: { server: string }) => {
      const credentials = this.stored.get(server)
      if (!credentials) throw new Error('No credentials found')
      return credentials
    },
    setCredentials: async ({ server, username, password }: Credentials & { server: string }) =>
      void this.stored.set(server, { username, password }),
    deleteCredentials: async ({ server }: { server: string }) => void this.stored.delete(server),
  }
  readonly statusBar = {
    setStyle: async ({ style }: { style: string }) => {
      this.phone.statusBar = style
    },
  }
  readonly swipeBack = {
    enable: async () => {
      this.phone.isSwipeBackOn = true
    },
  }
  readonly trackingTransparency = {
    getStatus: async () => ({ status: trackingWords[this.permissions.tracking] }),
    requestPermission: async () => ({ status: trackingWords[await this.ask('tracking')] }),
  }
  /** What the trackers in the phone were told, in order. */
  readonly tracked: { service: string; call: string; content: unknown }[] = []
  private tracker<Call extends string>(service: string, ...calls: Call[]) {
    const keep = (call: Call) => async (content: unknown) => void this.tracked.push({ service, call, content })
    return Object.fromEntries(calls.map(call => [call, keep(call)])) as Record<Call, ReturnType<typeof keep>>
  }
  readonly appMetrica = this.tracker(
    'AppMetrica',
    'activate',
    'reportEvent',
    'showProductDetailsEvent',
    'addCartItemEvent',
    'removeCartItemEvent',
    'purchaseEvent',
  )
  readonly adjust = this.tracker('Adjust', 'create', 'trackEvent')
  readonly review = {
    requestReview: async () => {
      this.phone.reviewRequests++
    },
  }
  readonly settings = {
    open: async () => {
      this.phone.settingsOpened++
    },
  }

  /** The camera's picture lies under the page. */
  private camera?: HTMLElement
  readonly scanner = Object.assign(new Service(), {
    checkPermissions: async () => ({ camera: this.permissions.camera }),
    requestPermissions: async () => ({ camera: await this.ask('camera') }),
    startScan: async () => {
      this.camera?.remove()
      this.camera = document.createElement('div')
      this.camera.style.cssText =
        'visibility:visible;position:fixed;z-index:-1;inset:0;background:linear-gradient(160deg,#777,#333)'
      document.body.append(this.camera)
    },
    stopScan: async () => {
      this.camera?.remove()
      this.camera = undefined
    },
  })

  private downloaded?: Bundle
  readonly updater = {
    notifyAppReady: async () => ({ bundle: this.phone.bundle }),
    current: async () => ({ bundle: this.phone.bundle, native: this.phone.appVersion }),
    getLatest: async () => {
      const { offer, bundle } = this.phone
      return offer ? { ...offer, checksum: 'signed', sessionKey: 'signed' } : { version: bundle.version }
    },
    download: async ({ version }: { version: string }) => {
      if (this.phone.offer?.isLost) throw new Error('The download broke off')
      this.downloaded = { id: `bundle-${version}`, version }
      return this.downloaded
    },
    /** Restarts the app with the new pages. */
    set: async () => {
      this.phone.nextBundle = this.downloaded
      location.reload()
    },
    next: async () => {
      this.phone.nextBundle = this.downloaded
    },
  }
  readonly storeUpdate = {
    getAppUpdateInfo: async () => ({
      updateAvailability: this.phone.hasStoreUpdate ? 2 : 1,
      immediateUpdateAllowed: true,
    }),
    performImmediateUpdate: async () => {
      this.phone.storeUpdates++
    },
  }
}

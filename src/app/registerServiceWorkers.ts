import { failureText } from '@/core/failureText'
import { savesData } from '@/core/savesData'
import { logToElk } from '@/data/log/logToElk'
import type { Store } from '@/data/store'
import { untilQuiet } from '@/data/untilQuiet'

/** Starts web push and offline use in a browser. To be called once the page has come to rest. */
export function registerServiceWorkers(store: Store) {
  if (!('serviceWorker' in navigator)) return
  if (store.state.config.firebase) void startWebPush(store)
  void registerAtOwnPath('/mindbox-sw.js').catch(() => {})
  void keepForOfflineUse()
}

/** Each push worker has its own path, so that the pages stay with the worker for offline use. */
const registerAtOwnPath = (path: string) => navigator.serviceWorker.register(path, { scope: path })

const isSafari = () => /^((?!chrome|android).)*safari/i.test(navigator.userAgent)

async function startWebPush(store: Store) {
  try {
    const registration = await registerAtOwnPath('/firebase-messaging-sw.js')
    if (!isSafari()) await requestWebPushPermission(registration, store)
  } catch (error) {
    logToElk({ type: 'error', tags: ['web-push', 'client-entry'], message: failureText(error) })
  }
}

async function requestWebPushPermission(registration: ServiceWorkerRegistration, store: Store) {
  if (!('Notification' in window)) return console.log('Notification not supported in browser')
  if (Notification.permission === 'default') await untilQuiet(store) // the browser's question covers the page
  if ((await Notification.requestPermission()) !== 'granted') return
  const [{ initWebPushMessaging }] = await Promise.all([import('./initWebPushMessaging'), untilActive(registration)])
  await initWebPushMessaging(registration, store)
}

async function untilActive({ active, installing, waiting }: ServiceWorkerRegistration) {
  const worker = installing ?? waiting
  if (active || !worker) return
  await new Promise<void>(resolve =>
    worker.addEventListener('statechange', () => worker.state === 'activated' && resolve()),
  )
}

/** Resolves when nothing has loaded for five seconds. */
const untilLineIsQuiet = () =>
  new Promise<void>(resolve => {
    const end = () => {
      observer.disconnect()
      resolve()
    }
    let timer = setTimeout(end, 5000)
    const observer = new PerformanceObserver(() => {
      clearTimeout(timer)
      timer = setTimeout(end, 5000)
    })
    observer.observe({ type: 'resource' })
  })

/** Waits until the connection is free, since this loads the whole build: what the customer taps comes first. */
async function keepForOfflineUse() {
  if (savesData()) return
  await untilLineIsQuiet()
  if (!navigator.onLine) return console.log('No internet connection found. App is running in offline mode.')
  try {
    const registration = await navigator.serviceWorker.register('/service-worker.js')
    registration.addEventListener('updatefound', () => {
      const worker = registration.installing
      worker?.addEventListener('statechange', () => {
        if (worker.state !== 'installed') return
        const isUpdate = !!registration.active
        console.log(isUpdate ? 'New content is available, please refresh.' : 'Content has been cached for offline use.')
      })
    })
  } catch (error) {
    console.error('Error during service worker registration:', error)
  }
}

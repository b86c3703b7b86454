import type { Router } from 'vue-router'
import { flagOf } from '@/data/answers/flagOf'
import { getTaskClient } from '@/data/clients/client'
import { keyValueStorage } from '@/data/storage/keyValueStorage'
import type { Store } from '@/data/store'
import { untilQuiet } from '@/data/untilQuiet'
import { appEvents } from './appEvents'
import { storeUpdate, updater } from './appUpdates'
import { dialog } from './dialog'
import { logUpdateError } from './logUpdateError'

const offeredKey = 'isLastAppUpdateFromService'
const pathKey = 'lastPathAfterUpdate'

/** Looks for newer pages for the app and offers them. If there are none, the stores may have a newer app. */
export async function runLiveUpdateFlow(router: Router, isAndroidApp: boolean, store: Store) {
  let running: string
  try {
    running = (await updater.notifyAppReady()).bundle.version
  } catch {
    return
  }
  openLastPath(router).catch(console.error)
  const wasOffered = keyValueStorage.getItem(offeredKey)
  if (wasOffered) keyValueStorage.removeItem(offeredKey)
  await downloadLatestBundle(running, store, router)
  if (wasOffered || keyValueStorage.getItem(offeredKey)) return
  await store.dispatch('client-device/setUpdateServiceChecked', true)
  if (isAndroidApp) void updateFromStore(store)
}

/** Opens the page on which the customer agreed to the update. */
async function openLastPath(router: Router) {
  const path = keyValueStorage.getItem(pathKey)
  if (!path) return
  // Removed first: a page that can't be opened isn't tried again.
  keyValueStorage.removeItem(pathKey)
  await router.isReady()
  if (path !== pathOf(router)) await router.push(path)
}
const pathOf = (router: Router) => router.currentRoute.value.fullPath.split('#')[0]!

async function checkLiveUpdateEnabled() {
  try {
    const name = import.meta.env.VITE_LIVE_UPDATE_SWITCH || 'live-update'
    const answer = await getTaskClient().get<Record<string, unknown>>(`/api/ext/bx-mobile/${name}`)
    // The answer has a single value, whose name each storefront chooses.
    return Object.values(answer).some(flagOf)
  } catch (failure) {
    logUpdateError(failure, 'autoUpdateMobileApp', 'isNeedAutoUpdate')
    return false
  }
}

async function getLatestBundleInfo() {
  try {
    const [latest, { bundle }] = await Promise.all([updater.getLatest(), updater.current()])
    return { latestAvailableVersionFromService: latest.version, currentBundleVersion: bundle.version, latest }
  } catch (failure) {
    logUpdateError(failure, 'autoUpdateMobileApp', 'getLatestApp')
    return { latestAvailableVersionFromService: '', currentBundleVersion: '' }
  }
}

async function downloadLatestBundle(running: string, store: Store, router: Router) {
  try {
    if (!(await checkLiveUpdateEnabled())) return
    const { version: installed } = await appEvents.getInfo()
    if (installed === running) return
    const { latestAvailableVersionFromService: offered, currentBundleVersion, latest } = await getLatestBundleInfo()
    if (offered === currentBundleVersion || offered === installed) return
    const { url, version, checksum, sessionKey } = latest ?? {}
    if (!url || !version) return
    // The shell holds the key that proves who made the pages: without a signature there is nothing to prove.
    if (!url.startsWith('https:') || !checksum || !sessionKey) throw new Error(`The bundle ${version} is not signed`)
    const bundle = await updater.download({ url, version, checksum, sessionKey })
    if (bundle) await installDownloadedBundle(bundle, store, router)
  } catch (failure) {
    logUpdateError(failure, 'autoUpdateMobileApp', 'manualUpdate')
  }
}

async function installDownloadedBundle({ id }: { id: string }, store: Store, router: Router) {
  await untilQuiet(store) // the app begins anew, and what is being typed would be lost
  await store.dispatch('client-device/setReadyUpdateMobileApp', true)
  try {
    const { value: isAccepted } = await dialog.confirm({
      title: 'Обновление получено',
      message: 'Обновить и перезагрузить приложение?',
      okButtonTitle: 'Да',
      cancelButtonTitle: 'Нет',
    })
    keyValueStorage.setItem(offeredKey, 'true')
    if (!isAccepted) return void (await updater.next({ id }))
    const path = pathOf(router)
    if (path && path !== '/') keyValueStorage.setItem(pathKey, path)
    await updater.set({ id })
  } catch (failure) {
    await store.dispatch('client-device/setReadyUpdateMobileApp', false)
    logUpdateError(failure, 'autoUpdateMobileApp', 'updateApp')
  }
}

const updateAvailable = 2

async function updateFromStore(store: Store) {
  if (store.state['client-device'].isReadyUpdateMobileApp) return
  try {
    const { updateAvailability, immediateUpdateAllowed } = await storeUpdate.getAppUpdateInfo()
    if (updateAvailability !== updateAvailable || !immediateUpdateAllowed) return
    await untilQuiet(store) // the store's screen covers the app, which begins anew afterwards
    await storeUpdate.performImmediateUpdate()
  } catch (failure) {
    logUpdateError(failure, 'timeToUpdate', 'performImmediateUpdate')
  }
}

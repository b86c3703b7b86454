import type { Application } from '@/core/application'
import { atMost } from '@/core/atMost'
import { failureText } from '@/core/failureText'
import { initStaticDomainStatus } from '@/data/initStaticDomainStatus'
import { logToElk } from '@/data/log/logToElk'
import { browserOf } from '@/data/modules/user/buildDeviceId'
import { notify } from '@/data/notify'
import type { Store } from '@/data/store'
import { loadLayoutData } from './preparePage'
import { probeMedia } from './probeMedia'
import { resolveInitialCity } from './resolveInitialCity'

/**
 * The additional steps of a start when no server has rendered the page: in the phone app, and after a failure of the
 * server.
 */
export async function startUnrendered(application: Application) {
  await application.store.dispatch('client-device/setCurrentBrowser', browserOf(navigator.userAgent))
  await runTasks(application.store)
  if (application.store.state.config.isMobileApp) await startPhoneApp(application)
}

/** The milliseconds that the first page waits for calls without which it can show, too. */
const patience = 1000

/** A failed task is reported, but never stops the start. */
async function runTasks(store: Store) {
  const { config } = store.state
  const { isMobileApp } = config
  const probed = probeMedia(store)
  const tasks: Promise<unknown>[] = [probed]
  if (isMobileApp) {
    tasks.push(
      loadLayoutData({ currentLayout: 'default', store }),
      store.dispatch('configs/fetchInternalConfigs'),
      initStaticDomainStatus({ store, config }),
    )
  }
  tasks.push(allowVideo(store))
  await Promise.all([probed, atMost(patience, reportFailures(tasks, isMobileApp))])
}

async function reportFailures(tasks: Promise<unknown>[], isMobileApp: boolean) {
  const outcomes = await Promise.allSettled(tasks)
  const failures = outcomes.flatMap(outcome => (outcome.status === 'rejected' ? [outcome.reason] : []))
  for (const reason of failures) {
    logToElk({ type: 'error', tags: ['init-client-task-collection', 'client-entry'], message: failureText(reason) })
  }
  if (isMobileApp && failures.length) {
    await notify(
      'error',
      'Что-то пошло не так при загрузке приложения. Попробуйте позже.',
      'client-entry :: Mobile app :: Ошибка при загрузке приложения',
    )
  }
}

/** Applies the shop's setting that allows videos among the pictures. */
async function allowVideo(store: Store) {
  const [entry] = await store.dispatch('configs/loadConfiguration', { key: 'renderVideoOnSite', size: 1 })
  if (entry?.value === '1') await store.dispatch('client-device/updRenderVideoOnSiteStatus', true)
}

async function startPhoneApp(application: Application) {
  const { store, router } = application
  const { activatePluginForIosApp } = await import('@/native/activatePluginForIosApp')
  // The shell's services report the link or push message that has started the app. Its page has to open first.
  await atMost(patience, activatePluginForIosApp(application))
  resolveInitialCity(store, router.options.history.location)
  await saveAndroidSdkVersion(store)
  await store.dispatch('client-device/setCurrentDevice', 'phone')
}

async function saveAndroidSdkVersion(store: Store) {
  if (!store.state.config.isAndroidApp) return
  try {
    const { device } = await import('@/native/device')
    const { androidSDKVersion = 0 } = await device.getInfo()
    await store.dispatch('client-device/setCurrentSdkAndroid', androidSDKVersion)
  } catch (error) {
    logToElk({
      type: 'error',
      tags: ['saveSdkVersion', 'client-entry'],
      message: `Ошибка при сохранении sdk версии! Ошибка: ${failureText(error)}`,
    })
  }
}

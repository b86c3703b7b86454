import { failureText } from '@/core/failureText'
import { logToElk } from '@/data/log/logToElk'
import { startClient } from './startClient'

/** If a script doesn't load, the start is tried again, after longer and longer pauses. */
async function start(pause = 1000) {
  try {
    await startClient()
  } catch (error) {
    logToElk({ type: 'error', tags: ['client-entry'], message: `Приложение не запустилось: ${failureText(error)}` })
    setTimeout(start, pause, pause * 2)
  }
}

if (import.meta.env.VITE_TARGET !== 'browser') {
  // The phone's shell goes back to the old version unless the new one reports within seconds, however slow the start
  // is.
  import('@/native/appUpdates').then(({ updater }) => updater.notifyAppReady()).catch(() => {})
}
// A moment later, since reading this script has already kept a phone busy.
setTimeout(start)

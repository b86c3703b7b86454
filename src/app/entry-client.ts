import { failureText } from '@/core/failureText'
import { logToElk } from '@/data/log/logToElk'
import { startClient } from './startClient'

/** A script that was lost on the way is asked for again: the start begins anew, after ever longer pauses. */
async function start(pause = 1000) {
  try {
    await startClient()
  } catch (error) {
    logToElk({ type: 'error', tags: ['client-entry'], message: `Приложение не запустилось: ${failureText(error)}` })
    setTimeout(start, pause, pause * 2)
  }
}

if (import.meta.env.VITE_TARGET !== 'browser') {
  // The shell takes a new version of the pages back unless these report within seconds, however slow the start is.
  import('@/native/appUpdates').then(({ updater }) => updater.notifyAppReady()).catch(() => {})
}
// In a task of its own: reading this script has already taken a phone a while.
setTimeout(start)

import { getStore } from '@/app/application'
import type { EsTaskClient, TaskClient } from './client'
import { WebEsTaskClient } from './WebEsTaskClient'
import { WebTaskClient } from './WebTaskClient'

/** Makes the clients of one application. A browser's build never loads those of the phone app, and the other way round. */
export async function initTaskClients(): Promise<{ taskClient: TaskClient; esTaskClient: EsTaskClient }> {
  const { isIosApp, isAndroidApp } = getStore().state.config
  // The build knows its target, so that a phone's build leaves this branch out.
  if (import.meta.env.VITE_TARGET === 'browser' && !isIosApp && !isAndroidApp) {
    return { taskClient: new WebTaskClient(), esTaskClient: new WebEsTaskClient() }
  }
  const [{ MobileAppTaskClient }, { MobileEsTaskClient }] = await Promise.all([
    import('./MobileAppTaskClient'),
    import('./MobileEsTaskClient'),
  ])
  return { taskClient: new MobileAppTaskClient(), esTaskClient: new MobileEsTaskClient() }
}

import { getStore } from '@/core/application'
import type { EsTaskClient, TaskClient } from './client'

/**
 * Makes the phone app's clients, which send through its shell and lie in files that no browser loads. A browser makes
 * its own when they are first asked for (`getTaskClient`).
 */
export async function initTaskClients(): Promise<{ taskClient?: TaskClient; esTaskClient?: EsTaskClient }> {
  if (!getStore().state.config.isMobileApp) return {}
  const { MobileAppTaskClient, MobileEsTaskClient } = await import('./sendFromShell')
  return { taskClient: new MobileAppTaskClient(), esTaskClient: new MobileEsTaskClient() }
}

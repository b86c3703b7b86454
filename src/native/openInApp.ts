import type { Router } from 'vue-router'
import { getApplication, getStore } from '@/core/application'
import { toAppPath } from './toAppPath'

/** Opens the page of an address that came from outside, if it is one of the shop's. */
export async function openInApp(router: Router, address: string) {
  const path = toAppPath(address, getStore().state.config.baseUrl)
  if (!path) return
  const { $router } = getApplication().app.config.globalProperties
  // The link has just started the app: its first page will be the one that the history names.
  if (!$router) return router.options.history.replace(path)
  await router.isReady()
  await router.push(path)
}

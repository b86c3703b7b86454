import type { Router } from 'vue-router'
import { getStore } from '@/core/application'
import { toAppPath } from './toAppPath'

/** Opens the page of an address that came from outside, if it is one of the shop's. */
export async function openInApp(router: Router, address: string) {
  const path = toAppPath(address, getStore().state.config.baseUrl)
  if (!path) return
  // The address may have started the app: its first page would take the place of this one.
  await router.isReady()
  await router.push(path)
}

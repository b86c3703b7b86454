import type { openApp } from './openApp'

/** The customer whom the README names, with a year of orders and returns. */
export async function signInFirst({ store }: Awaited<ReturnType<typeof openApp>>) {
  await store.dispatch('user/loginByPhone', { username: '79000000001', password: 'velmora-1', constantPassword: true })
  await store.dispatch('user/startSession')
}

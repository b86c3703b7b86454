import type { openApp } from './openApp'

/** The customer whom the README names, with a year of orders and returns. */
export async function signInFirst({ store }: Awaited<ReturnType<typeof openApp>>) {
  await store.dispatch('user/loginByPhone', { username: '79000000001', password: 'velmora-1', constantPassword: true })
  await store.dispatch('user/startSession')
}

/** The token of that customer, for a browser test on the shop at `url`. */
export async function tokenOfFirst(url: string): Promise<string> {
  const answer = await fetch(`${url}/api/ext/bx-user/login-by-phone`, {
    method: 'POST',
    headers: { 'content-type': 'application/json', 'x-city-id': '1' },
    body: JSON.stringify({
      username: '79000000001',
      phone: '79000000001',
      password: 'velmora-1',
      constantPassword: true,
    }),
  })
  return (await answer.json()).result.extension_attributes.login_token
}

import type { openApp } from './openApp'

/** Signs in the customer from the README, who has orders and returns of a whole year. */
export async function signInFirst({ store }: Awaited<ReturnType<typeof openApp>>) {
  await store.dispatch('user/loginByPhone', { username: '79000000001', password: 'velmora-1', constantPassword: true })
  await store.dispatch('user/startSession')
}

/** The same customer's token, for a browser test of the shop at `url`. */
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

/*
 * Mounts parts of the account for a signed-in customer and checks what they show when the
 * storefront fails or holds a newer record than the store. `openForCustomer` signs in, stores the
 * token and starts the session. Faults are set after that and before the mount, so that they meet
 * the requests of the mounted component.
 */
import { openApp } from '@tests/openApp'
import { expect, test } from 'vitest'
import PushNotificationsPage from '../notifications/PushNotificationsPage.vue'
import MyPromocodes from '../promocodes/MyPromocodes.vue'
import MobileMenu from './MobileMenu.vue'
import MyAccount from './MyAccount.vue'

async function openForCustomer(path: string, password?: string) {
  const opened = await openApp({ path })
  const { token } = await opened.storefront.signIn({
    password,
    custom_attributes: [{ attribute_code: 'bpm_contact_id', value: 'test' }],
  })
  // The session's start is given no token, so the token has to be in storage by then.
  localStorage.setItem('shop/user/current-token', token)
  await opened.store.dispatch('user/startSession')
  return opened
}

test.for([
  ['promo codes', MyPromocodes, '/api/ext/bx-user/user-coupones-list', 'Нет доступных промокодов', 'Скидка 10%'],
  [
    'notifications',
    PushNotificationsPage,
    '/api/ext/bx-user/push-notifications/list',
    'У вас ещё нет уведомлений',
    'Новая коллекция',
  ],
] as const)('%s that do not load are not taken for none', async ([, page, path, none, some]) => {
  const { mount, storefront } = await openForCustomer('/shops')
  // The fault lasts for one request. The retry button's request therefore gets through and brings
  // the list.
  await storefront.addFault({ path, do: 'fail', status: 400, times: 1 })
  const drawn = mount(page)
  await expect.poll(() => drawn.find('[role=alert]').exists()).toBe(true)
  expect(drawn.text()).not.toContain(none)
  await drawn.get('[role=alert] button').trigger('click')
  await expect.poll(() => drawn.text()).toContain(some)
})

test('the menu marks what is new, and does without bonuses that do not load', async () => {
  const { mount, storefront } = await openForCustomer('/shops')
  await storefront.addFault({ path: '/api/ext/bx-bonuses/user-bonuses', do: 'fail', status: 400 })
  // With the counts 0 and 2 the orders entry gets its mark, while the returns entry keeps its bare
  // label, which the exact `toBe` below checks.
  await storefront.addFault({ path: '/api/ext/bx-user/counts-by-filter', do: 'rubbish', body: '{"result":[0,2]}' })
  const menu = mount(MobileMenu)
  expect(menu.text()).toContain('Загрузка...')
  await expect.poll(() => menu.get('.card').text()).toContain('Бонусы0')
  await expect.poll(() => menu.get('[data-testid=orders]').text()).toContain('есть новое')
  expect(menu.get('[data-testid=returnOfGood]').text()).toBe('Возврат товара')
})

test.for([
  { who: 'has no password', password: '', block: 'MyPromocodes', opens: 'change-password' },
  { who: 'has set one on another device', password: 'velmora-1', block: 'MyPromocodes', opens: '' },
  { who: 'may want to pay an order', password: '', block: 'MyOrder', opens: '' },
] as const)('who $who is asked for a first password: "$opens"', async ({ password, block, opens }) => {
  const { mount, store, storefront } = await openForCustomer('/shops', password)
  // The store is made to say that no password is set, whatever the sign-in used. With 'velmora-1'
  // the store is thus out of date, and the truth has to come from the storefront.
  store.commit('user/USER_INFO_LOADED', { ...store.state.user.current!, is_password_set: false })
  // Counted before the mount, so that `asked + 1` below means one request made by the page.
  const asked = (await storefront.getCalls('/api/user/me')).length
  mount(MyAccount, { props: { activeBlock: block } })
  if (opens) return expect.poll(() => store.state.ui.activeModalName).toBe(opens)
  if (block !== 'MyOrder') await expect.poll(() => storefront.getCalls('/api/user/me')).toHaveLength(asked + 1)
  await expect.poll(() => store.state.user.current!.is_password_set).toBe(!!password)
  expect(store.state.ui.activeModalName).toBe(opens)
})

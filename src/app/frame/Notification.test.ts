/*
 * Sends notices through the store and checks what the mounted list makes of them: the words it
 * shows, the buttons it offers, and which notices it takes away when something else happens. Store
 * and markup are read separately, since a notice leaves the store before its element is gone. Many
 * steps wait for the next tick, so that the list has seen one change before the following one
 * comes.
 */
import { openApp } from '@tests/openApp'
import { expect, test, vi } from 'vitest'
import { toCart } from '@/data/toCart'
import Notification from './Notification.vue'

test('only a failure without a readable text is told in other words', async () => {
  const { store, mount } = await openApp()
  const list = mount(Notification)
  const notices = [
    ['success', 'OK'],
    ['error', 'Missing API endpoint'],
    ['error', ''],
  ] as const
  // One after the other, since the expected texts below depend on the order.
  for (const [type, message] of notices) await store.dispatch('notification/spawnNotification', { type, message })
  const unavailable = 'Извините, сервис временно недоступен'
  // The success keeps its bare "OK"; the technical message and the empty one both turn into the
  // same apology.
  expect(list.findAll('p').map(text => text.text())).toEqual(['OK', unavailable, unavailable])
})

test('a button does what it says, closes its own notice, and gives the focus back', async () => {
  const { store, mount } = await openApp()
  const show = (message: string, action?: () => void) =>
    store.dispatch('notification/spawnNotification', {
      type: 'success',
      message,
      action1: { label: 'OK', action: 'close' },
      action2: action && { label: 'Перейти в корзину', action },
    })
  const field = document.body.appendChild(document.createElement('input'))
  const list = mount(Notification)
  const openCart = vi.fn()
  // Only this notice gets a second action, so `#notificationAction2` below can mean no other.
  await show('Товар добавлен', openCart)
  await show('Промокод скопирован')
  await list.vm.$nextTick()
  // The field has the focus before the button takes it, which makes it the place to return to.
  field.focus()

  const button = list.get<HTMLElement>('#notificationAction2')
  button.element.focus()
  await button.trigger('click')
  expect(openCart).toHaveBeenCalledOnce()
  expect(document.activeElement).toBe(field)
  expect(store.getters['notification/notifications']).toMatchObject([{ message: 'Промокод скопирован' }])
  // The closed notice stays in the markup with the class `leaving` until its transition ends; the
  // test sends that event itself.
  await list.get('.leaving').trigger('transitionend')
  expect(list.findAll('p').map(text => text.text())).toEqual(['Промокод скопирован'])
})

test('what succeeds takes away what failed before the last press, and a hint the hint before it', async () => {
  const { store, mount } = await openApp()
  const list = mount(Notification)
  const show = async (type: 'success' | 'error' | 'info', message: string) => {
    await store.dispatch('notification/spawnNotification', { type, message })
    // Without this wait, several notices could reach the list as one change, and their order would
    // not count.
    await list.vm.$nextTick()
  }
  await show('error', 'Неправильный пароль')
  await show('info', 'Код поступит через звонок')
  // This press divides old failures from new ones. The wrong password came before it and goes with
  // the later success; the taken phone number came after it and stays. The first hint goes because
  // of the second, not because of the press.
  document.body.click()
  await show('info', 'Бонусы ещё не применены')
  await show('error', 'Телефон занят')
  await show('success', 'Имя сохранено')
  expect(store.getters['notification/notifications'].map(({ message }) => message)).toEqual([
    'Бонусы ещё не применены',
    'Телефон занят',
    'Имя сохранено',
  ])
})

test('on a phone an opened panel takes away successes and what was read before, and the cart’s page what leads there', async () => {
  const { store, mount, router } = await openApp({ path: '/brands' })
  // A width of 390 px makes this a phone.
  store.commit('client-device/SET_NEW_DIMENSIONS', { windowWidth: 390, windowHeight: 800 })
  const list = mount(Notification)
  const show = (type: 'success' | 'error', message: string, action2?: typeof toCart) =>
    store.dispatch('notification/spawnNotification', { type, message, action2 })
  const messages = () => store.getters['notification/notifications'].map(({ message }) => message)
  await show('error', 'Промокод устарел')
  await show('success', 'Вы авторизовались!')
  await store.dispatch('ui/setSidebar', true)
  await list.vm.$nextTick()
  // The success goes when the sidebar opens; the error stays, since nobody has pressed anything
  // since it came.
  expect(messages()).toEqual(['Промокод устарел'])

  await show('success', 'Товар добавлен', toCart)
  // The notice's button leads to the cart, so it has no more use once the customer is there.
  await router.push('/cart')
  await list.vm.$nextTick()
  expect(messages()).toEqual(['Промокод устарел'])

  document.body.click() // a press after the error
  await store.dispatch('ui/setSearchpanel', true)
  await list.vm.$nextTick()
  expect(messages()).toEqual([])
})

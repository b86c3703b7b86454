import { openApp } from '@tests/openApp'
import { expect, test, vi } from 'vitest'
import Notification from './Notification.vue'

test('only a failure without a readable text is told in other words', async () => {
  const { store, mount } = await openApp()
  const list = mount(Notification)
  const notices = [
    ['success', 'OK'],
    ['error', 'Missing API endpoint'],
    ['error', ''],
  ] as const
  for (const [type, message] of notices) await store.dispatch('notification/spawnNotification', { type, message })
  const unavailable = 'Извините, сервис временно недоступен'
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
  await show('Товар добавлен', openCart)
  await show('Промокод скопирован')
  await list.vm.$nextTick()
  field.focus()

  const button = list.get<HTMLElement>('#notificationAction2')
  button.element.focus()
  await button.trigger('click')
  expect(openCart).toHaveBeenCalledOnce()
  expect(document.activeElement).toBe(field)
  expect(store.getters['notification/notifications']).toMatchObject([{ message: 'Промокод скопирован' }])
  await list.get('.leaving').trigger('transitionend')
  expect(list.findAll('p').map(text => text.text())).toEqual(['Промокод скопирован'])
})

test('what succeeds takes away what failed before the last press, and nothing that came with it', async () => {
  const { store, mount } = await openApp()
  const list = mount(Notification)
  const show = async (type: 'success' | 'error', message: string) => {
    await store.dispatch('notification/spawnNotification', { type, message })
    await list.vm.$nextTick()
  }
  await show('error', 'Неправильный пароль')
  document.body.click()
  await show('error', 'Телефон занят')
  await show('success', 'Имя сохранено')
  expect(store.getters['notification/notifications'].map(({ message }) => message)).toEqual([
    'Телефон занят',
    'Имя сохранено',
  ])
})

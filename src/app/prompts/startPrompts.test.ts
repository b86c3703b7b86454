/*
 * Checks which pages a list covers, and that the prompts open, wait or stay away as they should.
 * The prompts run with real timers, so a test that expects no dialog has to let some time pass
 * before it looks.
 */
import { openApp } from '@tests/openApp'
import { expect, test, vi } from 'vitest'
import { keyValueStorage } from '@/data/storage/keyValueStorage'
import BaseCarousel from '@/ui/media/BaseCarousel.vue'
import { fitsPage } from './fitsPage'
import { startPrompts } from './startPrompts'

const delays = {
  subscription: 'vl2_newsletter/subscription_form/after_guest_enter_timeout',
  confirmation: 'vl2_email_confirmation/confirmation_form/after_enter_timeout',
}
const settled = () => new Promise(resolve => setTimeout(resolve, 900))

async function openWithPrompts({ isSignedIn = false } = {}) {
  const application = await openApp({ path: '/' })
  const { store, storefront } = application
  await storefront.setConfig(delays.confirmation, '0')
  // Unlike the confirmation, the newsletter prompt is switched off by 0, so 1 second is the
  // shortest whole delay.
  await storefront.setConfig(delays.subscription, '1')
  const customer = { id: 1, email: 'anna@mail.example', custom_attributes: [] }
  if (isSignedIn) store.state.user.current = customer as never
  // The newsletter prompt evaluates nothing before the session has started.
  store.commit('user/UPD_USER_SESSION_STATUS', true)
  return { ...application, activeModal: () => store.state.ui.activeModalName }
}

// Empty pieces are dropped. Otherwise "" or " , " would fit every page, since each string contains
// the empty one.
test.for([
  ['home,,my-account', '/', 'home', true],
  ['/catalog', '/catalog/platya', 'category', true],
  [' , ', '/cart', 'cart', false],
  ['', '/cart', 'cart', false],
] as const)('the list "%s" and the page %s', ([list, path, name, isFit]) => {
  expect(fitsPage(list, { path, name })).toBe(isFit)
})

test('a guest is offered the newsletter, once nobody is typing, also beside a carousel', async () => {
  const { activeModal, mount, ...application } = await openWithPrompts()
  document.body.innerHTML = '<input>'
  mount(BaseCarousel, { props: { sliderRef: 'products' } })
  document.querySelector('input')!.focus()
  startPrompts(application)
  await settled()
  expect(activeModal()).toBe('')
  document.querySelector('input')!.blur()
  await vi.waitFor(() => expect(activeModal()).toBe('subscription-form'), 3000)
})

test('who subscribes in the footer meanwhile is not asked', async () => {
  const { activeModal, store, ...application } = await openWithPrompts()
  // The open sidebar holds the prompt back after its delay. The subscription is saved meanwhile,
  // so the second check of the conditions has to notice it.
  await store.dispatch('ui/setSidebar', true)
  startPrompts({ ...application, store })
  await settled()
  keyValueStorage.setItem('newsletter-subscribed', 'true')
  await store.dispatch('ui/setSidebar', false)
  await settled()
  expect(activeModal()).toBe('')
})

test('a customer is asked to confirm the e-mail, and not again after closing that', async () => {
  const { activeModal, ...application } = await openWithPrompts({ isSignedIn: true })
  startPrompts(application)
  await vi.waitFor(() => expect(activeModal()).toBe('confirm-email-form'), 3000)
  // Stands in for closing the dialog, which isn't mounted here.
  keyValueStorage.setItem('confirmation_form/decline_interval', String(Date.now()))
  await application.store.dispatch('ui/setActiveModalName', '')
  // Leaving and coming back lets the prompt be considered anew, so that the saved time is what has
  // to stop it.
  await application.router.push('/cart')
  await application.router.push('/')
  await settled()
  expect(activeModal()).toBe('')
})

/*
 * Decides when a guest may be offered the newsletter and leaves the timing to `schedulePrompt`.
 * Evaluation starts once the session is ready and no guide is due, and again after navigations or
 * when the customer signs out. Two keys on the device, for a subscription and for the last
 * showing, keep the offer from coming back too soon.
 */
import { watch } from 'vue'
import type { Application } from '@/core/application'
import { keyValueStorage } from '@/data/storage/keyValueStorage'
import { subscribedFlagKey } from '@/ui/footer/subscribedFlagKey'
import { accountMenuLinks } from '@/ui/header/accountMenuLinks'
import { fitsPage, type Page, piecesOf } from './fitsPage'
import { hasPassed } from './hasPassed'
import { schedulePrompt } from './schedulePrompt'

/** The key under which the device keeps when the prompt was last shown. */
const subscriptionShownAtKey = 'newsletter-prompt-shown-at'

/** "my-account" means all pages in the account's menu. */
const fits = (pageList: string, page: Page) =>
  fitsPage(pageList, page) ||
  (piecesOf(pageList).includes('my-account') && accountMenuLinks.some(({ link }) => link.includes(page.path)))

/** Offers the newsletter to guests. */
export function startSubscriptionPrompt(application: Application) {
  const { store, router } = application
  const { state, getters, dispatch } = store
  const setting = (name: string) => getters['configs/getSeoConfigByCode']('subscriptionForm', name)
  // Anything that isn't a number becomes 0, which as a timeout switches the prompt off.
  const numberOf = (name: string) => Number.parseInt(setting(name), 10) || 0
  const isGuideDue = () => state.config.isMobileApp && !state.homepage.hasShowedGuide
  const isReady = () => state.user.userSessionInitStatus && !isGuideDue()

  const { evaluate, follow, cancel } = schedulePrompt(application, {
    fits: page => fits(setting('page_list'), page),
    isDue: () =>
      !state.user.current?.id &&
      !keyValueStorage.getItem(subscribedFlagKey) &&
      numberOf('after_guest_enter_timeout') > 0 &&
      hasPassed(subscriptionShownAtKey, numberOf('guest_decline_interval')),
    delay: () => numberOf('after_guest_enter_timeout'),
    open() {
      // Saved on opening, so the interval also counts if the page is reloaded with the dialog
      // still open. With an interval of 60, the next offer is due after more than 60 seconds.
      keyValueStorage.setItem(subscriptionShownAtKey, String(Date.now()))
      void dispatch('ui/setActiveModalName', 'subscription-form')
    },
  })
  async function evaluateGuest() {
    if (state.user.current?.id) return
    // The conditions read these settings, so they have to be there before the evaluation.
    await dispatch('configs/loadConfigs', { key: 'subscriptionForm', size: 5 })
    evaluate()
  }

  router.afterEach((to, from, failure) => void (failure || follow(to, from)))
  // Runs at once too, since the session may be ready already.
  watch(isReady, isReady => (isReady ? evaluateGuest() : cancel()), { immediate: true })
  watch(
    () => state.user.current?.id,
    id => {
      // Both keys belong to the guest before this change. After a sign-out, the offer may
      // therefore come again.
      keyValueStorage.removeItem(subscribedFlagKey)
      keyValueStorage.removeItem(subscriptionShownAtKey)
      if (id) cancel()
      else void evaluateGuest()
    },
  )
}

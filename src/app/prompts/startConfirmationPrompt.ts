/*
 * Loads the prompt's settings, then hands its conditions to `schedulePrompt`, which does the
 * timing. Navigations and changes in the need to confirm make it evaluate again or cancel.
 */
import { watch } from 'vue'
import type { Application } from '@/core/application'
import { confirmationClosedAtKey } from './confirmationClosedAtKey'
import { fitsPage } from './fitsPage'
import { hasPassed } from './hasPassed'
import { schedulePrompt } from './schedulePrompt'

/** Asks customers to confirm their e-mail, unless they have. */
export async function startConfirmationPrompt(application: Application) {
  const { store, router, bus } = application
  const { state, getters, dispatch } = store
  let isSigningOut = false
  bus.$on('user-before-logout', () => {
    isSigningOut = true
  })
  await dispatch('configs/loadConfigs', { key: 'confirmEmail', size: 6 })
  const setting = (name: string) => getters['configs/getSeoConfigByCode']('confirmEmail', name)
  // A setting that is empty or no number counts as 0. For the interval, that means never asking
  // again once the prompt was closed.
  const numberOf = (name: string) => Number.parseInt(setting(name), 10) || 0

  const { evaluate, follow, cancel } = schedulePrompt(application, {
    fits: page => fitsPage(setting('page_list'), page),
    isDue: () =>
      !!state.user.current?.id &&
      getters['user/isNeedConfirmEmail'] &&
      numberOf('is_email_confirmation_active') !== 0 &&
      hasPassed(confirmationClosedAtKey, numberOf('decline_interval')),
    delay: () => numberOf('after_enter_timeout'),
    open: () => void dispatch('ui/setActiveModalName', 'confirm-email-form'),
    isOncePerVisit: true,
  })
  router.afterEach((to, from, failure) => {
    if (failure) return
    // The first completed navigation after a logout begins is skipped; a failed one leaves the
    // flag set.
    if (!isSigningOut) follow(to, from)
    isSigningOut = false
  })
  watch(
    () => getters['user/isNeedConfirmEmail'],
    isNeeded => (isNeeded ? evaluate() : cancel()),
  )
  // The watcher reacts to changes only, so the current state needs its own evaluation.
  evaluate()
}

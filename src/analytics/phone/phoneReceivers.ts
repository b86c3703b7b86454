/*
 * Forwards the calls for Adjust and AppMetrica to their clients, which are imported only when such
 * a call comes. The receivers take just the content: the time and address that come with a call
 * aren't passed on, so an event that has waited is told without them.
 */
import type { Receivers } from '../receivers'
import type { AppMetrica } from '../trackers'

/**
 * The application has one such client, so these receivers share its activation.
 */
const loadMetrica = async () => (await import('./appMetricaClient')).appMetricaClient()

/** Receivers for the trackers inside the phone's shell. */
export const phoneReceivers: Pick<Receivers, 'adjustTrackEvent' | keyof AppMetrica> = {
  adjustTrackEvent: async event => (await import('./adjustClient')).adjustClient().trackEvent(event),
  reportEvent: async event => (await loadMetrica()).reportEvent(event),
  showProductDetailsEvent: async view => (await loadMetrica()).showProductDetailsEvent(view),
  addCartItemEventSingle: async addition => (await loadMetrica()).addCartItemEventSingle(addition),
  addCartItemEventFromLookProcessing: async look => (await loadMetrica()).addCartItemEventFromLookProcessing(look),
  addCartItemEventFromCart: async line => (await loadMetrica()).addCartItemEventFromCart(line),
  removeCartItemEventFromCart: async line => (await loadMetrica()).removeCartItemEventFromCart(line),
  purchaseEvent: async purchase => (await loadMetrica()).purchaseEvent(purchase),
}

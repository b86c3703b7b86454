import type { RouteLocationNormalized } from 'vue-router'
import { failureText } from '@/core/failureText'
import { logToElk } from '@/data/log/logToElk'
import type { Store } from '@/data/store'

const isOn = (page: string) => getAddress().includes(page)
/** In the phone app, pages are named by the hash. */
const getAddress = () => location.pathname + location.hash

/** The request for the number of products in the cart that is under way, by the store's state. */
const loads = new WeakMap<object, Promise<void>>()

/** Starts the customer's session. Also loads the number of products in the cart, once, for pages that show it. */
export class UserSessionStarter {
  constructor(private readonly store: Store) {
    if (!store.state.basket) throw new Error('Basket module not installed')
    if (!store.state.user) throw new Error('User module not installed')
  }

  async startUserSession() {
    const { store } = this
    void this.checkPushPermission()
    await store.dispatch('user/startSession')
    void this.saveTokenToPreferences()
    void this.recallOrder()
    // Both report their own failures, and the start goes on. The wishlist's page loads its products itself.
    await Promise.allSettled([
      !isOn('/wishlist') && store.dispatch('wishlist/load'),
      !isOn('/cart') && !isOn('/checkout') && this.loadShortCart(),
    ])
    await store.dispatch('user/updStatusUserSession', true)
    void this.initMindBox()
  }

  async initShortCartOnChangeRouteIfNeed({ to }: { to: RouteLocationNormalized }) {
    if (to.name === 'cart' || to.name === 'checkout' || this.store.state.basket.isShortCartInited) return
    await this.loadShortCart()
  }

  /**
   * The customer may have changed the permission in the phone's settings. At the first start, the welcome guide asks
   * for it instead.
   */
  private async checkPushPermission() {
    if (!this.isMobileApp || !this.store.state.homepage.hasShowedGuide) return
    const { checkPermissions } = await import('@/native/pushPermission')
    await checkPermissions(this.store)
  }

  /** Only the phone's shell has this service. */
  async initMindBox() {
    if (!this.isMobileApp) return
    try {
      const { saveMindboxIds } = await import('@/native/pushPermission')
      await saveMindboxIds(this.store)
    } catch (error) {
      logToElk({ type: 'error', tags: ['minbox', 'init-mindbox'], message: failureText(error) })
    }
  }

  private get isMobileApp() {
    return this.store.state.config.isMobileApp
  }

  /** The start and the first page may both ask: they share one request. */
  private async loadShortCart() {
    const { store } = this
    const { state } = store
    if (!loads.has(state)) {
      const load = async () => {
        await store.dispatch('basket/fetchShortCartInfo')
        await store.dispatch('basket/updIsInitedShortCart', true)
      }
      loads.set(
        state,
        load().finally(() => loads.delete(state)),
      )
    }
    await loads.get(state)
  }

  /** Only for the phone app, which starts anew after a payment. A browser comes back to the page that it left. */
  private async recallOrder() {
    const { state, dispatch } = this.store
    if (state.user.token && this.isMobileApp) await dispatch('vl-checkout/recallOrder').catch(() => {})
  }

  private async saveTokenToPreferences() {
    const { token } = this.store.state.user
    if (!token || !this.isMobileApp) return
    try {
      const { saveUserTokenToPreferences } = await import('@/native/saveUserTokenToPreferences')
      await saveUserTokenToPreferences(token)
    } catch (error) {
      logToElk({ type: 'error', tags: ['minbox', 'init-token-to-preferences'], message: failureText(error) })
    }
  }
}

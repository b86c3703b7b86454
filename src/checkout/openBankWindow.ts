import type { Router } from 'vue-router'
import { getStore } from '@/core/application'
import { i18n } from '@/core/i18n'
import { keepInCheckoutCache, removeFromCheckoutCache } from '@/data/modules/vl-checkout/checkoutCache'
import { type BrowserWindow, getInAppBrowser } from '@/native/inAppBrowser'
import { isBankPrefix, type PaymentResult, readBankReturn } from './bankReturn'
import type { PaymentLink } from './openPaymentLink'
import './texts'

/** Opens the bank's page in a window of the phone app, and finds out how the payment ended. */
export function openBankWindow(
  { link, orderId, needRedirectToTyPage = true, paymentRedirectCallback }: PaymentLink,
  router: Router,
  shopUrls: string[],
) {
  const browser = getInAppBrowser()
  let bank: BrowserWindow | undefined = browser.open(link, '_blank', 'location=no,beforeload=get')
  // Marks the page as covered, so that no prompt opens meanwhile. "Back" doesn't close the cover: the bank's window has
  // its own button.
  const cover = (isOpen: boolean) => getStore().commit('ui/setCover', { isOpen })
  cover(true)
  // If the phone ends the app meanwhile, the app checks this order at its next start.
  keepInCheckoutCache('order-at-bank', orderId)

  function beforeLoadCallBack({ url }: { url: string }, load: (url: string) => void) {
    if (isBankPrefix(url)) return browser.open(url, '_system')
    const result = readBankReturn(url, shopUrls)
    if (!result) return load(url)
    finishPayment(result === 'none' ? undefined : result)
  }
  function finishPayment(type?: PaymentResult) {
    if (!bank) return
    const opened = bank
    bank = undefined
    opened.removeEventListener('beforeload', beforeLoadCallBack)
    opened.close()
    cover(false)
    removeFromCheckoutCache('order-at-bank')
    if (type && needRedirectToTyPage) router.push({ name: type === 'success' ? 'ty-page' : 'error-page' })
    paymentRedirectCallback?.(
      type ? { type, message: i18n.t(type === 'success' ? 'paymentResultSuccess' : 'paymentError') } : null,
    )
  }
  bank.addEventListener('beforeload', beforeLoadCallBack)
  // The customer may have paid before closing the window.
  bank.addEventListener('exit', () => finishPayment())
}

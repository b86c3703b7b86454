import { ref } from 'vue'
import { useRouter } from 'vue-router'
import { i18n } from '@/core/i18n'
import { toPaidOrder } from '@/data/checkout/sentOrder'
import { notify } from '@/data/notify'
import type { Order } from '@/data/records/order'
import { useStore } from '@/data/store'
import { type BrowserWindow, getInAppBrowser } from '@/native/inAppBrowser'
import { useMobileApp } from '@/ui/useMobileApp'
import { isBankPrefix, type PaymentResult, readBankReturn } from './bankReturn'
import './texts'

/** How a payment in the phone app ended; null when the customer came back without a result. */
export type PaymentRedirectResult = { type: PaymentResult; message: string } | null

interface PaymentLink {
  /** The bank's page. */
  link: string
  /** One that was made earlier: the pages to which the bank leads back speak of it, not of the last checkout. */
  order?: Order
  /** In the phone app, the page of the result opens. */
  needRedirectToTyPage?: boolean
  /** In the phone app, hears of the end. A browser leaves this page for the bank's. */
  paymentRedirectCallback?: (result: PaymentRedirectResult) => unknown
}

const messageKeys = { success: 'paymentSuccess', error: 'paymentError' } as const

/** Leads to the bank's page, and in the phone app notices how the payment ended. */
export function usePaymentLinkHandler() {
  const { state, dispatch } = useStore()
  const router = useRouter()
  const { isMobileApp } = useMobileApp()
  /** The last known status of the order that the page shows. */
  const orderCanPay = ref(false)

  async function openPaymentLink(payment: PaymentLink) {
    const { order, link } = payment
    // The browser may leave before the code for it has come.
    if (order) await dispatch('vl-checkout/setCreatedOrder', toPaidOrder(order, link)).catch(() => {})
    if (isMobileApp) inAppBrowser(payment)
    else location.assign(payment.link)
  }

  function inAppBrowser({ link, needRedirectToTyPage = true, paymentRedirectCallback }: PaymentLink) {
    const browser = getInAppBrowser()
    let bank: BrowserWindow | undefined = browser.open(link, '_blank', 'location=no,beforeload=get')

    function beforeLoadCallBack({ url }: { url: string }, load: (url: string) => void) {
      if (isBankPrefix(url)) return browser.open(url, '_system')
      const result = readBankReturn(url, [state.config.baseUrl, location.origin])
      if (!result) return load(url)
      finishPayment(result === 'none' ? undefined : result)
    }
    function finishPayment(type?: PaymentResult) {
      if (!bank) return
      const opened = bank
      bank = undefined
      opened.removeEventListener('beforeload', beforeLoadCallBack)
      opened.close()
      if (type && needRedirectToTyPage) router.push({ name: type === 'success' ? 'ty-page' : 'error-page' })
      paymentRedirectCallback?.(type ? { type, message: i18n.t(messageKeys[type]) } : null)
    }
    bank.addEventListener('beforeload', beforeLoadCallBack)
    // Who closes the window may have paid before.
    bank.addEventListener('exit', () => finishPayment())
  }

  interface CanPayInfo {
    needNotify?: boolean
    canPayStatus: boolean
    /** Says in the log where. */
    contextInfo: string
  }
  /** Keeps whether the order can still be paid, and tells the customer what has become of an attempt. */
  function updateOrderCanPayInfo({ needNotify = false, canPayStatus, contextInfo }: CanPayInfo) {
    if (needNotify && orderCanPay.value) {
      const type = canPayStatus ? 'error' : 'success'
      notify(type, i18n.t(messageKeys[type]), `${contextInfo} :: Обновление статуса заказа`)
    }
    orderCanPay.value = canPayStatus
  }
  return { orderCanPay, openPaymentLink, updateOrderCanPayInfo }
}

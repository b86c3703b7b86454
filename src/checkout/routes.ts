/*
 * Maps the checkout's paths to pages that load when their route is first opened. The names matter
 * beyond this table: `useCheckoutLeaveGuard` lets the customer pass without a question to routes
 * whose names contain "payment", "ty-page" or "error-page".
 */
import { defineRoutes } from '@/core/defineRoutes'

const ThankYouPage = () => import('./ThankYouPage.vue')
const OrdersPaymentList = () => import('./orders/OrdersPaymentList.vue')
const Checkout = () => import('./Checkout.vue')

const checkout = { rootComponent: 'checkout', layout: 'empty' } as const

export const checkoutRoutes = defineRoutes([
  {
    name: 'ty-page',
    path: '/checkout/payment/success',
    component: ThankYouPage,
    meta: { layout: 'empty' },
  },
  {
    name: 'payment-page',
    path: '/checkout/payment',
    component: OrdersPaymentList,
    meta: checkout,
  },
  {
    name: 'error-page',
    path: '/checkout/payment/error',
    component: ThankYouPage,
    meta: { layout: 'empty' },
  },
  {
    name: 'checkout',
    path: '/checkout',
    component: Checkout,
    meta: { ...checkout, requiresAuth: true, title: 'Вельмора - Оформление заказа' },
  },
])

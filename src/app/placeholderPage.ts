import { defineComponent, h } from 'vue'
import { RouterLink, useRoute } from 'vue-router'
import Logo from '@/ui/kit/Logo.vue'
import type { PlaceholderName } from './placeholders'
import { i18n } from './translate'
import { useHead } from './useHead'

/** For screens whose route has no title. */
const titles: Partial<Record<PlaceholderName, string>> = {
  ActionsPage: 'Акции',
  AkitPage: 'Подбор образа',
  Brand: 'Бренд',
  Brands: 'Бренды',
  Cart: 'Корзина',
  Catalog: 'Каталог',
  Category: 'Каталог',
  DeleteInstruction: 'Удаление аккаунта',
  Error: 'Ошибка',
  Feedback: 'Оценка обслуживания',
  MobileMenu: 'Личный кабинет',
  MyAccount: 'Личный кабинет',
  OrdersPaymentList: 'Оплата заказа',
  ProductPage: 'Товар',
  Search: 'Поиск',
  StockPage: 'Акция',
  ThankYouPage: 'Спасибо за заказ',
  Wishlist: 'Избранное',
}

/** A page with nothing but the way home and the title of its route, or of its screen where the route has none. */
export async function placeholderPage(name: PlaceholderName) {
  if (!titles[name]) await import('@/content/contentTitles')
  return defineComponent({
    name,
    inheritAttrs: false,
    setup(_, { attrs }) {
      const route = useRoute()
      const title = () => route.meta.title ?? (i18n.t(String(attrs.title ?? '')) || titles[name] || 'Информация')
      useHead({ title })
      return () =>
        h('section', { class: 'container align-center pt30', 'data-testid': 'placeholder' }, [
          h(RouterLink, { to: '/' }, () => h(Logo)),
          h('h1', { class: 'fs32 mt60' }, title()),
        ])
    },
  })
}

import { defineComponent, h } from 'vue'
import { useRoute } from 'vue-router'
import type { PlaceholderName } from './placeholders'
import { addTexts, i18n } from './translate'
import { useHead } from './useHead'

addTexts({
  'ru-RU': {
    'Payment ': 'Оплата',
    Shipping: 'Доставка',
    'Return terms': 'Условия возврата',
    'Pick up at the store': 'Как зарезервировать товар в магазине онлайн',
    'How to make an order?': 'Как сделать заказ?',
    'Public offer': 'Публичная оферта',
    'Agreement for the processing of personal data': 'Согласие на обработку персональных данных',
    'Personal data processing policy': 'Политика обработки персональных данных',
    'Sizes table': 'Таблица размеров',
    'Service Tax Free': 'Сервис Tax Free',
    'Loyalty program rules': 'Правила программы лояльности',
    Contacts: 'Контакты',
    'Job in Velmora': 'Работа в Вельморе',
    'About us': 'О нас',
    'Lumeris Club': 'Клуб Люмерис',
    'Gift card': 'Подарочная карта',
    'Credit cards': 'Карты рассрочки',
    'Shops Velmora': 'Магазины Вельмора',
    'Shop Velmora': 'Магазин Вельмора',
    Atelier: 'Ателье',
    Catalog: 'Каталог',
  },
})

/** For screens whose route has no title. */
const titles: Record<PlaceholderName, string> = {
  ActionsPage: 'Акции',
  AkitPage: 'Подбор образа',
  Atelier: 'Ателье',
  Brand: 'Бренд',
  Brands: 'Бренды',
  Cart: 'Корзина',
  Catalog: 'Каталог',
  Category: 'Каталог',
  Checkout: 'Оформление заказа',
  CmsHtmlPage: 'Информация',
  ConfirmEmail: 'Подтверждение почты',
  ContactPage: 'Контакты',
  DeleteInstruction: 'Удаление аккаунта',
  DynamicCmsPage: 'Информация',
  Error: 'Ошибка',
  Feedback: 'Оценка обслуживания',
  Home: 'Вельмора',
  InfoPage: 'Покупателям',
  LoginPage: 'Вход / Регистрация',
  MobileMenu: 'Личный кабинет',
  MyAccount: 'Личный кабинет',
  OnePageColumn: 'Информация',
  OrdersPaymentList: 'Оплата заказа',
  OurAddressesPage: 'Магазины',
  PWAInsall: 'Установка приложения',
  PageBuilderPage: 'Лукбук',
  PageStatic: 'О компании',
  ProductPage: 'Товар',
  Search: 'Поиск',
  ShopCardPage: 'Магазин',
  StockPage: 'Акция',
  ThankYouPage: 'Спасибо за заказ',
  Wishlist: 'Избранное',
}

/** A page with nothing but the title of its route, or of its screen where the route has none. */
export const placeholderPage = (name: PlaceholderName) =>
  defineComponent({
    name,
    inheritAttrs: false,
    setup(_, { attrs }) {
      const route = useRoute()
      const title = () => route.meta.title ?? (i18n.t(String(attrs.title ?? '')) || titles[name])
      useHead({ title })
      return () => h('section', { class: 'container', 'data-testid': 'placeholder' }, h('h1', title()))
    },
  })

/*
 * Holds the fixed links of the page's header and footer. The footer is a list of groups, and each
 * group begins with an entry marked `category`, which has no link and names the group.
 */
import type { FooterMenuBlock, HeaderBlock } from '@/data/records/content'

/**
 * The phone is written twice, for reading with 8 and for dialling with +7, so both forms must
 * change together.
 */
export const headerLinks: HeaderBlock['links'] = [
  { type: 'link', name: 'Магазины', value: '/shops' },
  { type: 'link', name: 'Доставка', value: '/dostavka-tovarov' },
  { type: 'link', name: 'Клуб', value: '/club' },
  { type: 'phone', name: '8 800 555-01-27', value: 'tel:+78005550127' },
]

/**
 * `isSlugLink` marks the links into `/catalog`; the others are marked `isPageLink`, even those in
 * the catalogue's group.
 */
export const footerMenu: FooterMenuBlock['links'] = [
  [
    { name: 'Покупателям', category: true },
    { name: 'Как оформить заказ', link: '/helpbasket', isPageLink: true },
    { name: 'Оплата', link: '/payment', isPageLink: true },
    { name: 'Доставка', link: '/dostavka-tovarov', isPageLink: true },
    { name: 'Возврат', link: '/return', isPageLink: true },
    { name: 'Таблицы размеров', link: '/sizes', isPageLink: true },
  ],
  [
    { name: 'Каталог', category: true, disabled: true },
    { name: 'Женщинам', link: '/catalog/zhenskaya-odezhda', isSlugLink: true },
    { name: 'Мужчинам', link: '/catalog/muzhskaya-odezhda', isSlugLink: true },
    { name: 'Детям', link: '/catalog/detskaya-odezhda', isSlugLink: true },
    { name: 'Бренды', link: '/brands', isPageLink: true },
    { name: 'Акции', link: '/actions', isPageLink: true },
  ],
  [
    { name: 'О компании', category: true },
    { name: 'О нас', link: '/about', isPageLink: true },
    { name: 'Магазины', link: '/shops', isPageLink: true },
    { name: 'Контакты', link: '/about/contacts', isPageLink: true },
    { name: 'Работа у нас', link: '/job/view', isPageLink: true },
  ],
]

import '../contentTitles'
import { i18n } from '@/core/i18n'

interface InfoPage {
  /** The key of the title, which also is the route's name for the page. */
  title: string
  link: string
  /** The sections of the text, and whether they are open. Only used if the text doesn't name its own. */
  collapseList?: Record<string, boolean>
}

const returnSections = ['GoodQualityShop', 'GoodQualityCourier', 'NotGoodQualityShop', 'NotGoodQualityCourier']

/** The pages of information, in the menu's order. */
export const infoPages: InfoPage[] = [
  { title: 'Payment ', link: '/payment', collapseList: { showPayment: false } },
  { title: 'Shipping', link: '/dostavka-tovarov' },
  {
    title: 'Return terms',
    link: '/return',
    collapseList: Object.fromEntries(returnSections.map(name => [`isVisible${name}`, false])),
  },
  { title: 'Pick up at the store', link: '/reserv' },
  { title: 'How to make an order?', link: '/helpbasket' },
  { title: 'Public offer', link: '/sale-condition' },
  { title: 'Lumeris - Discount Program', link: '/club' },
  { title: 'Lumeris - Bonus Program', link: '/loyalty-program' },
  { title: 'Agreement for the processing of personal data', link: '/privacy' },
  { title: 'Personal data processing policy', link: '/personal-data' },
  { title: 'Sizes table', link: '/sizes', collapseList: { isWomanSizes: true } },
  { title: 'Service Tax Free', link: '/tax-free' },
]

export const infoMenu = () => infoPages.map(({ title, link }) => ({ text: i18n.t(title), link }))

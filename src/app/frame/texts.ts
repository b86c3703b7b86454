/*
 * Adds the Russian names of the main sections on import, under their English keys.
 */
import { addTexts } from '@/core/i18n'

addTexts({
  'ru-RU': {
    'Home page': 'Главная страница',
    Catalog: 'Каталог',
    'Shopping cart': 'Корзина',
    'Wishlist ': 'Избранное',
    'My account': 'Личный кабинет',
  },
})

import { addTexts } from '@/core/i18n'

addTexts({
  'ru-RU': {
    'Home page': 'Главная страница',
    Catalog: 'Каталог',
    'Shopping cart': 'Корзина',
    'Wishlist ': 'Избранное',
    'My account': 'Личный кабинет',
    // What browsers and phones say when no answer came.
    'Network Error': 'Произошла сетевая ошибка',
  },
})

import { addTexts } from '@/core/i18n'

/** The titles of content pages. Routes use their keys. */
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
    'Lumeris - Discount Program': 'Клуб Люмерис - Дисконтная программа',
    'Lumeris - Bonus Program': 'Клуб Люмерис - Бонусная программа',
    Contacts: 'Контакты',
    'Job with us': 'Работа у нас',
    'Job in Velmora': 'Работа в Вельморе',
    'About us': 'О нас',
    'Lumeris Club': 'Клуб Люмерис',
    'Gift card': 'Подарочная карта',
    'Credit cards': 'Карты рассрочки',
    'Shops Velmora': 'Сеть магазинов «Вельмора»',
    'Shop Velmora': 'Магазин Вельмора',
    Atelier: 'Ателье',
    Catalog: 'Каталог',
  },
})

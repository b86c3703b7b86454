/*
 * Registers the Russian texts when imported; `founded_shop` holds three plural forms, as for 1, 2
 * and 5 shops.
 */
import { addTexts } from '@/core/i18n'

addTexts({
  'ru-RU': {
    'Choose city': 'Выберите город',
    Metro: 'Метро',
    'Enter the name of the store or metro': 'Введите название магазина или метро',
    'Store selection': 'Выбор магазина',
    founded_shop: 'Найден {count} магазин | Найдено {count} магазина | Найдено {count} магазинов',
  },
})

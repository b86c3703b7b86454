/*
 * Registers the filters' Russian texts; the product count has three plural forms.
 */
import { addTexts } from '@/core/i18n'

addTexts({
  'ru-RU': {
    Filters: 'Фильтры',
    'All filters': 'Все фильтры',
    'No results were found': 'Ничего не найдено',
    'products found': 'Найден {count} товар | Найдено {count} товара | Найдено {count} товаров',
  },
})

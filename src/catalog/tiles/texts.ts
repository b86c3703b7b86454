/*
 * Adds the Russian words of tiles; `reviews` has three plural forms: 1 отзыв, 2 отзыва, 5 отзывов.
 */
import { addTexts } from '@/core/i18n'

addTexts({
  'ru-RU': {
    Look: 'Образ',
    Buy: 'Купить',
    to: 'до',
    'or from': 'или от',
    'old price': 'старая цена',
    rating: 'рейтинг',
    reviews: '{count} отзыв | {count} отзыва | {count} отзывов',
  },
})

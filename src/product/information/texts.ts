/*
 * Importing this registers the Russian plural forms, split by " | ", as a side effect; the
 * "delivery day" forms are in the genitive, even for one.
 */
import { addTexts } from '@/core/i18n'

const buyers = (verb: string) => `${verb} этот товар, включая розничные магазины сети`

addTexts({
  'ru-RU': {
    day: '{count} день | {count} дня | {count} дней',
    'delivery day': '{count} дня | {count} дней | {count} дней',
    People: '{count} человек | {count} человека | {count} человек',
    'Added this item to cart today': [buyers('купил'), buyers('купили'), buyers('купили')].join(' | '),
  },
})

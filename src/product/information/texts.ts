import { addTexts } from '@/core/i18n'

addTexts({
  'ru-RU': {
    'delivery day': '{count} дня | {count} дней | {count} дней',
  },
})

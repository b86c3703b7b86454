/*
 * Registers the Russian plural forms for the name of a group pin.
 */
import { addTexts } from '@/core/i18n'

addTexts({
  'ru-RU': {
    'points nearby': 'Показать {count} точку рядом | Показать {count} точки рядом | Показать {count} точек рядом',
  },
})

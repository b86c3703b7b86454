/*
 * Adds the Russian wording of two texts once it is imported.
 */
import { addTexts } from '@/core/i18n'

addTexts({
  'ru-RU': {
    'Home page': 'Главная страница',
    'My account': 'Личный кабинет',
  },
})

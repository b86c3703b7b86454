/*
 * Adds the Russian texts of the audience choice. The English sentences are the keys and must match
 * their use exactly.
 */
import { addTexts } from '@/core/i18n'

addTexts({
  'ru-RU': {
    'Indicate for whom you most often buy': 'Укажи, для кого ты чаще всего покупаешь',
    'We will set this category as default, but you can change it at any time.':
      'Мы установим эту категорию по умолчанию, но ты сможешь изменить ее в любой момент',
  },
})

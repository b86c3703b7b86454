/*
 * Registers the Russian texts for slides, their arrows and the video fallback.
 */
import { addTexts } from '@/core/i18n'

addTexts({
  'ru-RU': {
    'Previous slide': 'Предыдущий слайд',
    'Next slide': 'Следующий слайд',
    Slide: 'Слайд',
    'Your browser does not support the video tag.': 'Ваш браузер не поддерживает показ видео.',
  },
})

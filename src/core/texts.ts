import type { Texts } from './i18n'

/** Texts of the app's start and the base components. Every first load has them, so screens bring their own. */
export const texts: Texts = {
  'ru-RU': {
    OK: 'OK',
    RUB: '₽',
    month: 'мес.',
    Back: 'Назад',
    Close: 'Закрыть',
    'Loading...': 'Загрузка...',
    Velmora: 'Вельмора',
    // What browsers and phones say when no answer came.
    'Network Error': 'Произошла сетевая ошибка',
  },
}

import type { Texts } from './i18n'

/** What the start of the app and the base components say. It weighs on every first load: a screen brings its own. */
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

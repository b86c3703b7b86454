/** The advantages of the phone app. `icon` is an SVG path on a field of 24 by 24, drawn over the picture. */
export const advantages = [
  {
    picture: 'scan',
    icon: 'M4 9V4h5M15 4h5v5M20 15v5h-5M9 20H4v-5M8 8v8M11 8v8M13 8v8M16 8v8',
    text: 'Узнать всю информацию о товаре, просто отсканировав его этикетку;',
  },
  {
    picture: 'shops',
    icon: 'M12 21c-4-5-6-8-6-11a6 6 0 0 1 12 0c0 3-2 6-6 11zM12 12a2 2 0 1 0 0-4 2 2 0 0 0 0 4z',
    text: 'Узнать, в каком магазине есть нужный вам размер;',
  },
  {
    picture: 'discounts',
    icon: 'M18 6 6 18M8 10a2 2 0 1 0 0-4 2 2 0 0 0 0 4zM16 18a2 2 0 1 0 0-4 2 2 0 0 0 0 4z',
    text: 'Получить информацию обо всех акциях и скидках;',
  },
  {
    picture: 'purchase',
    icon: 'M5 8h14l1 12H4zM9 10V7a3 3 0 0 1 6 0v3',
    text: 'Совершать покупки в 1 клик;',
  },
  {
    picture: 'together',
    icon: 'M4 10v10h16V10M3 10l2-6h14l2 6zM9 20v-6h6v6',
    text: 'Быстро найти товары, доступные в одном магазине;',
  },
]

/**
 * Parts of one sentence: they begin in lower case and end in semicolons, except for the last,
 * which has no mark. Whoever adds or moves an item has to adjust these marks. Unlike the
 * advantages above, they are plain strings without a picture or an icon, and they are written in
 * Russian here instead of being looked up by a key.
 */
export const reasons = [
  'мы доработали навигацию по каталогу: теперь она удобнее;',
  'более подробные фильтры для поиска;',
  'удобная таблица размеров;',
  'усовершенствованная «гибкая» корзина',
]

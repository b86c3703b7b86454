/**
 * Keeps the assortment's colours under short names such as "navy", by which fabrics.ts refers to
 * them, and turns the compact rows into objects. attributes.ts makes the colour options from
 * these, in the same order.
 */
interface Color {
  /** The value of its option: see attributes.ts. */
  value: string
  name: string
  seo: string
  hex: string
}

/**
 * Each row is value, name, seo, hex. `as const` makes it a tuple, so that the parts can be taken
 * by position.
 */
const table = {
  black: ['1701', 'Чёрный', 'chernyy', '#2a2928'],
  white: ['1702', 'Белый', 'belyy', '#f6f4ef'],
  milk: ['1703', 'Молочный', 'molochnyy', '#ebe1d0'],
  beige: ['1704', 'Бежевый', 'bezhevyy', '#cdb89d'],
  sand: ['1705', 'Песочный', 'pesochnyy', '#b8935f'],
  brown: ['1706', 'Коричневый', 'korichnevyy', '#6a4a37'],
  grey: ['1707', 'Серый', 'seryy', '#a3a29f'],
  graphite: ['1708', 'Графитовый', 'grafitovyy', '#4e5055'],
  navy: ['1709', 'Тёмно-синий', 'temno-siniy', '#2a3550'],
  blue: ['1710', 'Голубой', 'goluboy', '#a3bbd1'],
  denim: ['1711', 'Синий', 'siniy', '#4b6a92'],
  olive: ['1712', 'Оливковый', 'olivkovyy', '#74774f'],
  green: ['1713', 'Изумрудный', 'izumrudnyy', '#2f5f50'],
  wine: ['1714', 'Бордовый', 'bordovyy', '#6e2735'],
  terracotta: ['1715', 'Терракотовый', 'terrakotovyy', '#b7663f'],
  powder: ['1716', 'Пудровый', 'pudrovyy', '#dfb9ae'],
  lavender: ['1717', 'Лавандовый', 'lavandovyy', '#b9afca'],
  mustard: ['1718', 'Горчичный', 'gorchichnyy', '#cb9f42'],
} as const

export type ColorName = keyof typeof table
/**
 * Object.fromEntries forgets which keys there are; the cast brings them back, so a misspelt colour
 * fails the type check.
 */
export const colors = Object.fromEntries(
  Object.entries(table).map(([key, [value, name, seo, hex]]) => [key, { value, name, seo, hex }]),
) as Record<ColorName, Color>

/*
 * Describes the fabrics: the words that they add to a product's name, their options in the
 * filters, texts for the customer, the look on pictures and the colours they come in. Colours are
 * given by the names of colors.ts, while material and season are given by label. The look is set
 * apart from the material: silk and the padded nylon are both "satin", suede is "wool".
 */
import type { ColorName } from './colors'

/**
 * Not exported: other modules get at fabrics through the table and its names.
 */
interface Fabric {
  /** The end of a product's name, such as "из льна". */
  of: string
  /**
   * A label of the attribute "pexo_s137", letter for letter, since optionValue throws on any
   * other. Several fabrics may share one: wool and merino are both "Шерсть", cotton and gabardine
   * both "Хлопок".
   */
  material: string
  /**
   * A label of the attribute "season". "Круглый год" is an option of its own, not a sum of the
   * others.
   */
  season: string
  /**
   * The shares add up to 100%, as in 63 + 32 + 5 for suiting. Nylon counts its shell and its
   * filling separately.
   */
  composition: string
  /**
   * Written by hand for each fabric, so it has to be kept in step with the composition.
   */
  care: string
  /** How it looks on a picture. */
  finish: 'matte' | 'wool' | 'knit' | 'satin' | 'denim' | 'leather'
  /**
   * Names, not option values: "sand" leads to "1705" through `colors`.
   */
  colors: ColorName[]
}

/**
 * The type is needed on these lists: without it they would be plain strings, which don't fit
 * `colors` of a fabric.
 */
const soft: ColorName[] = [
  'black',
  'white',
  'milk',
  'beige',
  'blue',
  'powder',
  'olive',
  'navy',
  'terracotta',
  'lavender',
]
/**
 * The fabric holds this very array, not a copy, so sorting or shortening it in place would change
 * the fabric. `shuffle` of createRandom.ts copies first.
 */
const calm: ColorName[] = ['black', 'milk', 'beige', 'sand', 'grey', 'graphite', 'navy', 'olive', 'brown', 'wine']
/**
 * For leather alone; suede has a list of its own, with graphite and powder instead of milk and
 * wine.
 */
const skins: ColorName[] = ['black', 'brown', 'sand', 'milk', 'wine', 'olive']

/**
 * `satisfies` checks each entry but keeps the exact keys. With `Record<string, Fabric>` as the
 * declared type, FabricName would be any string.
 */
export const fabrics = {
  cotton: {
    of: 'из хлопка',
    material: 'Хлопок',
    season: 'Лето',
    composition: 'Хлопок 100%',
    care: 'Плотный хлопок дышит, держит форму и становится мягче с каждой стиркой.',
    finish: 'matte',
    colors: soft,
  },
  viscose: {
    of: 'из вискозы',
    material: 'Вискоза',
    season: 'Круглый год',
    composition: 'Вискоза 95%, эластан 5%',
    care: 'Вискоза мягко струится, приятно холодит кожу и почти не мнётся в дороге.',
    finish: 'matte',
    colors: ['black', 'milk', 'olive', 'green', 'terracotta', 'powder', 'lavender', 'navy', 'wine'],
  },
  linen: {
    of: 'из льна',
    material: 'Лён',
    season: 'Лето',
    composition: 'Лён 100%',
    care: 'Умягчённый лён не колется, а лёгкие заломы — часть его характера.',
    finish: 'matte',
    colors: ['white', 'milk', 'beige', 'sand', 'olive', 'blue', 'terracotta', 'black'],
  },
  silk: {
    of: 'из шёлка',
    material: 'Шёлк',
    season: 'Круглый год',
    composition: 'Шёлк 100%',
    care: 'Натуральный шёлк с мягким блеском: стирайте вручную и сушите в тени.',
    finish: 'satin',
    colors: ['black', 'milk', 'sand', 'green', 'wine', 'powder', 'navy', 'olive'],
  },
  wool: {
    of: 'из шерсти',
    material: 'Шерсть',
    season: 'Зима',
    composition: 'Шерсть 80%, полиамид 20%',
    care: 'Шерстяное сукно греет без лишнего веса; между выходами достаточно проветрить вещь и пройтись щёткой.',
    finish: 'wool',
    colors: calm,
  },
  suiting: {
    of: 'из костюмной ткани',
    material: 'Костюмная ткань',
    season: 'Круглый год',
    composition: 'Полиэстер 63%, вискоза 32%, эластан 5%',
    care: 'Костюмная ткань держит линию плеча и стрелки и не боится целого дня за рулём.',
    finish: 'matte',
    colors: ['black', 'graphite', 'grey', 'navy', 'beige', 'brown', 'olive', 'milk'],
  },
  merino: {
    of: 'из мериноса',
    material: 'Шерсть',
    season: 'Зима',
    composition: 'Шерсть мериноса 100%',
    care: 'Тонкая шерсть мериноса не колется; стирайте её на деликатном режиме и сушите лёжа.',
    finish: 'knit',
    colors: ['milk', 'beige', 'sand', 'grey', 'graphite', 'black', 'navy', 'wine', 'olive', 'mustard', 'powder'],
  },
  cottonKnit: {
    of: 'из хлопкового трикотажа',
    material: 'Трикотаж',
    season: 'Демисезон',
    composition: 'Хлопок 92%, эластан 8%',
    care: 'Трикотаж тянется за движением и возвращает форму после стирки.',
    finish: 'knit',
    colors: ['white', 'black', 'grey', 'milk', 'navy', 'olive', 'blue', 'terracotta', 'mustard'],
  },
  denim: {
    of: 'из денима',
    material: 'Деним',
    season: 'Круглый год',
    composition: 'Хлопок 98%, эластан 2%',
    care: 'Плотный деним со временем ляжет по фигуре; стирайте реже и выворачивайте наизнанку.',
    finish: 'denim',
    colors: ['denim', 'blue', 'navy', 'black', 'graphite', 'milk'],
  },
  leather: {
    of: 'из кожи',
    material: 'Кожа',
    season: 'Демисезон',
    composition: 'Натуральная кожа 100%',
    care: 'Гладкая кожа темнеет и становится мягче; раз в сезон протрите её бесцветным кремом.',
    finish: 'leather',
    colors: skins,
  },
  suede: {
    of: 'из замши',
    material: 'Замша',
    season: 'Демисезон',
    composition: 'Натуральная замша 100%',
    care: 'Замшу освежит щётка, а от дождя убережёт водоотталкивающий спрей.',
    finish: 'wool',
    colors: ['sand', 'brown', 'black', 'graphite', 'olive', 'powder'],
  },
  nylon: {
    of: 'с лёгким утеплителем',
    material: 'Полиамид',
    season: 'Зима',
    composition: 'Полиамид 100%, наполнитель: полиэстер 100%',
    care: 'Ткань не пропускает ветер и мелкий дождь, утеплитель не сбивается в машинке.',
    finish: 'satin',
    colors: ['black', 'milk', 'sand', 'graphite', 'olive', 'navy', 'terracotta', 'lavender'],
  },
  gabardine: {
    of: 'из габардина',
    material: 'Хлопок',
    season: 'Демисезон',
    composition: 'Хлопок 70%, полиамид 30%',
    care: 'Габардин с пропиткой отталкивает воду и не шуршит при ходьбе.',
    finish: 'matte',
    colors: ['sand', 'beige', 'olive', 'black', 'navy', 'milk'],
  },
} satisfies Record<string, Fabric>

/**
 * Follows the table: a new fabric is a valid name at once, and a removed one fails the type check
 * wherever it is still used.
 */
export type FabricName = keyof typeof fabrics

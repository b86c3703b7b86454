/** Where menus list a category: under clothes, shoes or accessories. */
type Group = 1 | 2 | 3

/**
 * A node of the category tree. Parent and children refer to each other, so JSON.stringify throws
 * on a node that has either: copy the needed fields first.
 */
export interface Category {
  id: number
  name: string
  slug: string
  /**
   * Starts at 2 for categories without a parent: "Женщины" is 2, "Платья" 3, "Вечерние платья" 4.
   */
  level: number
  /**
   * 0 for those outside the three groups: the topmost ones, and those below another kind, such as
   * "Джинсы" under "Брюки".
   */
  group: number
  parent?: Category
  children: Category[]
  /** Finds the products of a category that has none of its own. */
  rule?: 'new' | 'reduced'
}

/**
 * Flat, in the order of the calls below, a parent before its children.
 */
export const categories: Category[] = []

/**
 * Links the new category with its parent in both directions. The slug is the whole address and
 * need not begin with the parent's: "zhenskaya-obuv/tufli" belongs to "zhenskaya-odezhda".
 */
function add(id: number, name: string, slug: string, parent?: Category, group: Group | 0 = 0) {
  const category: Category = { id, name, slug, parent, group, level: parent ? parent.level + 1 : 2, children: [] }
  parent?.children.push(category)
  categories.push(category)
  return category
}

/**
 * cases.ts finds the products for its cases by the id 101.
 */
const women = add(101, 'Женщины', 'zhenskaya-odezhda')
const dresses = add(110, 'Платья', 'zhenskaya-odezhda/platya', women, 1)
add(111, 'Вечерние платья', 'zhenskaya-odezhda/platya/vechernie', dresses)
add(112, 'Трикотажные платья', 'zhenskaya-odezhda/platya/trikotazhnye', dresses)
add(113, 'Пальто', 'zhenskaya-odezhda/palto', women, 1)
add(114, 'Куртки', 'zhenskaya-odezhda/kurtki', women, 1)
add(115, 'Блузки и рубашки', 'zhenskaya-odezhda/bluzki-i-rubashki', women, 1)
add(116, 'Джемперы и кардиганы', 'zhenskaya-odezhda/dzhempery', women, 1)
add(117, 'Жакеты', 'zhenskaya-odezhda/zhakety', women, 1)
const trousers = add(118, 'Брюки', 'zhenskaya-odezhda/bryuki', women, 1)
add(119, 'Джинсы', 'zhenskaya-odezhda/bryuki/dzhinsy', trousers)
add(120, 'Юбки', 'zhenskaya-odezhda/yubki', women, 1)
add(121, 'Туфли', 'zhenskaya-obuv/tufli', women, 2)
add(122, 'Ботинки', 'zhenskaya-obuv/botinki', women, 2)
// The size table is not offered for these two: the app knows them by their ids.
add(56, 'Сумки', 'zhenskie-aksessuary/sumki', women, 3)
add(57, 'Шарфы', 'zhenskie-aksessuary/sharfy', women, 3)

const men = add(102, 'Мужчины', 'muzhskaya-odezhda')
add(130, 'Пальто', 'muzhskaya-odezhda/palto', men, 1)
add(131, 'Куртки', 'muzhskaya-odezhda/kurtki', men, 1)
add(132, 'Пиджаки', 'muzhskaya-odezhda/pidzhaki', men, 1)
add(133, 'Рубашки', 'muzhskaya-odezhda/rubashki', men, 1)
add(134, 'Джемперы', 'muzhskaya-odezhda/dzhempery', men, 1)
add(135, 'Футболки и поло', 'muzhskaya-odezhda/futbolki', men, 1)
const menTrousers = add(136, 'Брюки', 'muzhskaya-odezhda/bryuki', men, 1)
add(137, 'Джинсы', 'muzhskaya-odezhda/bryuki/dzhinsy', menTrousers)
add(138, 'Ботинки', 'muzhskaya-obuv/botinki', men, 2)
add(139, 'Кроссовки', 'muzhskaya-obuv/krossovki', men, 2)

const children = add(103, 'Дети', 'detskaya-odezhda')
add(150, 'Платья', 'detskaya-odezhda/platya', children, 1)
add(151, 'Куртки', 'detskaya-odezhda/kurtki', children, 1)
add(152, 'Футболки', 'detskaya-odezhda/futbolki', children, 1)
add(153, 'Брюки', 'detskaya-odezhda/bryuki', children, 1)
add(154, 'Кеды', 'detskaya-obuv/kedy', children, 2)

// The list holds the same object that `add` returns, so the rule can be set afterwards, but it
// must be set before additionalCategories is filtered.
add(170, 'Новинки', 'novinki').rule = 'new'
add(171, 'Распродажа', 'rasprodazha').rule = 'reduced'

export const mainCategories = [women, men, children]
export const additionalCategories = categories.filter(({ rule }) => rule)

/**
 * Compares the whole slug: "zhenskaya-odezhda/platya" finds 110, "platya" alone gives undefined.
 */
export const categoryBySlug = (slug: string) => categories.find(category => category.slug === slug)

/** The category with those above it, the topmost first. */
export const pathOf = (category: Category): Category[] => [
  ...(category.parent ? pathOf(category.parent) : []),
  category,
]

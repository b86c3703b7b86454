/*
 * Builds the catalogue page's menu for one audience and draws the tiles that it points to on
 * phones. The two halves agree through file names: `catalogMenu` writes the audience's id and a
 * place into a name, and `drawMenuTile` takes them out again to find the title and the products. A
 * change of that pattern has to be made in both.
 */
import type { CatalogEntry } from '@/data/records/category'
import { additionalCategories, type Category, categories } from '../assortment/categories'
import { findProducts } from '../assortment/findProducts'
import { drawWords } from '../pictures/drawWords'
import { drawLooks } from '../pictures/scenes'

/**
 * The order matters: a title's position plus one is the `group` of its categories, and the
 * position also ends the tile's name.
 */
const shelves = ['Одежда', 'Обувь', 'Аксессуары']
const onShelf = (audience: Category, shelf: number) => audience.children.filter(({ group }) => group === shelf + 1)

/**
 * What the catalogue's own page shows of an audience: groups of its categories, and more categories, which only phones
 * show.
 */
export function catalogMenu(audience: Category, device: string): CatalogEntry[] {
  const groups = shelves.flatMap((title, shelf): CatalogEntry[] => {
    const found = onShelf(audience, shelf)
    if (!found.length) return []
    const image = device === 'mobile' ? `menu-${audience.id}-${shelf}` : found[0].id
    return [
      {
        id: audience.id * 10 + shelf,
        title,
        name: title,
        image: `/catalog/category/${image}.svg`,
        categories: found.map(({ id, name, slug }) => ({ id, name, slug, image: `${id}.svg` })),
      },
    ]
  })
  const others = additionalCategories.map(({ id, name, slug }): CatalogEntry => {
    const file = `menu-${audience.id}-${id}.svg`
    return { id, title: name, name, slug, image: file, mobile_image: file, categories: [] }
  })
  return [...groups, ...others]
}

/** A tile for phones, with its name beside the products: "menu-101-0" is for the clothes of the audience 101. */
export function drawMenuTile(file: string, width: number, height: number) {
  // "menu" turns into `NaN` and is skipped. The name has to come without its extension, since
  // "0.svg" would give `NaN`, too.
  const [, audienceId, place] = file.split('-').map(Number)
  const audience = categories.find(({ id }) => id === audienceId)
  // The id of an additional category is tried before the position of a shelf, so an id from 0 to 2
  // would hide that shelf.
  const other = additionalCategories.find(({ id }) => id === place)
  const title = other?.name ?? shelves[place]
  if (!audience || !title) return
  const categoryIds = other ? [audience.id] : onShelf(audience, place).map(({ id }) => id)
  const found = findProducts({ categoryIds, virtualRuleQuery: other?.rule }, 1)
  const looks = [0, 9, 17].flatMap(index => found[index]?.record.image ?? [])
  // The width in units where the height is 450: a tile of 600 by 300 gives 900, and its title
  // starts at 522.
  const room = (width / height) * 450
  const text = drawWords(title, { x: room * 0.58, y: 250, size: 76, align: 'start' })
  return drawLooks(looks, width, height, undefined, { share: 0.5 }).replace(/<\/svg>$/, `${text}</svg>`)
}

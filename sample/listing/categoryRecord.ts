/*
 * Turns categories and brands of the assortment into the records that their listing pages get.
 * `categoryRecord` fills in what categories have in common and then lays over it what `own` holds
 * for the category's full slug. `brandRecord` makes a record of the same type without such extras,
 * and shares the sort orders and the filters with it.
 */
import type { CategoryData } from '@/data/records/category'
import { type Brand, brands } from '../assortment/brands'
import { type Category, pathOf } from '../assortment/categories'
import { findProducts } from '../assortment/findProducts'
import { dayAhead } from '../assortment/products'

const sorts = ['new', 'price_rule', 'discount', 'popular', 'reviews', 'rating']
const clothes = ['pexo_category', 'pexo_s137', 'season', 'pattern', 'sleve_length', 'country_manufacturer']
/**
 * Codes of real products, in the order that `findProducts` gives them. `codesOf(110, 20, 3)` skips
 * twenty and takes the next three; a category with fewer products gives a shorter list, or an
 * empty one.
 */
const codesOf = (categoryId: number, from: number, count: number) =>
  findProducts({ categoryIds: [categoryId], isHideOutOfStock: true }, 1)
    .slice(from, from + count)
    .map(({ record }) => record.product_idfmc)

/**
 * Variants in braces and names such as `{CITY}` go out as they stand; nothing here fills them in.
 * The second argument is for titles whose accusative differs: "Платья" just becomes "платья",
 * while "Женская одежда" needs "женскую одежду".
 */
const text = (what: string, accusative = what.toLowerCase()) =>
  `<h2>${what} {CITY_TITLE}</h2><p>{Выбирайте|Примеряйте|Носите} ${accusative} {GENDER_FOR} из натуральных тканей: ` +
  'в каждой карточке есть мерки изделия, а {лишнее|неподошедшее} легко вернуть в любом магазине{CITY}.</p>'

/**
 * Places a banner by its row, counting two cards to a row on phones and four on desktops: row 2
 * gives the indexes 4 and 8. Four is also the usual `grid_cols`, so the two belong together. Pages
 * count from 0, which makes `banner(202, 1, 1)` a banner of the second page.
 */
const banner = (banner_id: number, row: number, page = 0) => ({
  banner_id,
  pages: [page],
  mobile_index: row * 2,
  desktop_index: row * 4,
  mobile_row: row,
  desktop_row: row,
})

/** What only some categories have: cases that a listing must cope with. */
const own: Record<string, () => Partial<CategoryData>> = {
  // Banners among the products, tags, and a text for search engines.
  'zhenskaya-odezhda': () => ({
    category_listing_banners: [banner(201, 1), banner(203, 2), banner(202, 1, 1)],
    tags: [
      { slug: 'zhenskaya-odezhda/platya/vechernie', name: 'Вечерние платья' },
      { slug: 'zhenskaya-odezhda/palto', name: 'Пальто на весну' },
      { slug: 'zhenskaya-odezhda/bryuki/dzhinsy', name: 'Джинсы с высокой посадкой' },
    ],
    description: text('Женская одежда', 'женскую одежду'),
  }),
  // A sort order of its own, and products that come first.
  'zhenskaya-odezhda/platya': () => ({
    default_sort_by: { type: 'popular', direction: 'desc' },
    priority_category_products: codesOf(110, 20, 3),
    description: text('Платья'),
    meta_template: JSON.stringify({
      h1: [{ color_swatches: '{color_swatches} цвета' }, { pexo_s137: 'из материала {pexo_s137}' }],
      title: [{ color_swatches: '{color_swatches} цвета' }],
      description: [],
    }),
    meta_template_case: '2',
  }),
  'zhenskaya-odezhda/palto': () => ({
    recommendation_block_title: 'С пальто носят',
    recommendation_block_idmfcs: codesOf(57, 0, 4).concat(codesOf(122, 0, 4)),
    number_products_in_recommendation_block: 6,
  }),
  // Rows with different numbers of cards.
  'zhenskaya-odezhda/zhakety': () => ({
    fancy_show_rules: {
      mobile_rules: [{ products_in_row: 2 }, { products_in_row: 1, is_full_width_slider: true }],
      desktop_rules: [
        { products_in_row: 3 },
        { products_in_row: 2 },
        { products_in_row: 3 },
        { products_in_row: 2, is_small_container: true },
        { products_in_row: 2 },
      ],
    },
  }),
  // The other view of a category, with cards of different sizes.
  'detskaya-odezhda': () => ({
    category_listing_banners: [banner(204, 0)],
    fancy_view_show_rules: {
      mobile_rules: [{ view_type: 'DEFAULT' }, { view_type: 'TWO_IMAGE' }, { view_type: 'FOUR_IMAGE' }],
      desktop_rules: [
        { products_in_row: 4, view_type: 'SMALL_MIDDLE_BIG_MIDDLE' },
        { products_in_row: 3, view_type: 'TWO_BIG_ONE_SMALL' },
        { products_in_row: 2, view_type: 'TWO_BIG' },
      ],
    },
  }),
  'muzhskaya-odezhda': () => ({ description: text('Мужская одежда', 'мужскую одежду') }),
  'muzhskaya-odezhda/pidzhaki': () => ({ grid_cols: 2 }),
  // Also lists products that are out of stock.
  'muzhskaya-odezhda/rubashki': () => ({ show_out_of_stock_products: '1' }),
  // As the entries are functions, `dayAhead(3)` is worked out whenever the record is asked for,
  // not once on loading. In the same way, products for other entries are looked up when their
  // category is opened.
  rasprodazha: () => ({
    stretch_mark: {
      id: 501,
      text: 'Ещё <b>−10%</b> в корзине. До конца: {timer}',
      short_text: '−10% ещё {timer}',
      is_roll_up: true,
      use_timer: true,
      date_end: dayAhead(3),
      layout_code: 'gold_mode',
      count_days_mobile_download: 0,
      is_need_check_customer: false,
    },
  }),
}

/** A category as its page gets it. */
export function categoryRecord(category: Category): Partial<CategoryData> {
  const { id, name, slug, level, group, rule, children } = category
  // Drops the last step of the path and keeps those above it, topmost first, as the title below
  // relies on `parents[0]`.
  const parents = pathOf(category).slice(0, -1)
  // The order matters: `own` is spread last so that it can replace the common values, such as 4
  // columns by 2 for "muzhskaya-odezhda/pidzhaki". A slug without an entry adds nothing. The
  // `url_key` is what follows the last slash, here "pidzhaki". Children are listed one level deep,
  // with empty lists for their own. The title's adjective goes by the id of the topmost parent, so
  // a new top category with deeper levels needs a word there.
  return {
    id,
    name,
    slug,
    url_key: slug.replace(/.*\//, ''),
    level,
    parents: parents.map(parent => ({
      id: parent.id,
      name: parent.name,
      slug: parent.slug,
      category_belongs_menu: String(parent.group),
    })),
    children_data: children.map(({ id, name, slug, level }) => ({ id, name, slug, level, children_data: [] })),
    seo_title:
      level > 2 && parents[0] ? `${name} ${{ 101: 'женские', 102: 'мужские', 103: 'детские' }[parents[0].id]}` : '',
    grid_cols: 4,
    available_sort_by: sorts,
    search_filters: clothes,
    virtual_rule_query: rule,
    show_out_of_stock_products: '0',
    is_show_on_breadcrumbs: true,
    category_belongs_menu: String(group),
    ...own[slug]?.(),
  }
}

/** Addresses of categories that have moved. */
export const movedCategories: Record<string, string> = { 'zhenskie-platya': '/catalog/zhenskaya-odezhda/platya' }

/**
 * Gives undefined for a key that no brand has.
 */
export const brandByKey = (key: string) => brands.find(({ url_key }) => url_key === key)
/**
 * A brand stands alone, without parents or children, so its slug is the same as its `url_key`. The
 * ampersand in a name is escaped because the description is HTML, while `name` stays plain.
 */
export const brandRecord = ({ value, name, url_key, country }: Brand): Partial<CategoryData> => ({
  id: Number(value),
  name,
  slug: url_key,
  url_key,
  level: 2,
  parents: [],
  children_data: [],
  grid_cols: 4,
  available_sort_by: sorts,
  search_filters: clothes,
  show_out_of_stock_products: '0',
  is_show_on_breadcrumbs: true,
  description: `<p>${name.replace('&', '&amp;')}: ${country}. {Новые коллекции|Новинки} и любимая классика марки{CITY}.</p>`,
})

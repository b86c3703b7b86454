/*
 * Turns a fixed table of audiences into the home page: a list of audiences to choose from, and the
 * ordered segments for one of them. The list is made once, at load. Segments are made on each
 * call, because their products and outfits depend on the shop's stock and the city. Banners and
 * category tiles come from the shared assortment and are only matched with the audience by number.
 */
import type { HomepageSegment, HomepageVariant } from '@/data/records/content'
import type { Product } from '@/data/records/product'
import { banners } from '../assortment/banners'
import { categories } from '../assortment/categories'
import { findProducts, productInCity } from '../assortment/findProducts'
import { dayAhead } from '../assortment/products'
import { getStockedProducts } from '../cart/stock'
import type { Shop } from '../Shop'

/**
 * Everything except `title` is passed to `findProducts` as it stands, so a field added here
 * becomes a part of that search.
 */
interface Row {
  title: string
  categoryIds: number[]
  sort: 'new' | 'popular' | 'discount'
}

interface Audience {
  title: string
  /** The picture for the choice of an audience, by its name in scenes.ts. */
  picture: string
  /**
   * Picks the banners with the same number and is also the base of segment ids, so two audiences
   * must not share it. Rows get `slider * 10 + index`: for 2 these are 20 and 21. More than ten
   * rows would run into the ids of the next audience.
   */
  slider: number
  /**
   * `{timer}` is sent on unfilled, next to the date on which the timer ends.
   */
  strip: string
  /**
   * Chooses the category tiles, not products. Their order here has no effect: tiles follow the
   * order of `categories`.
   */
  categoryIds: number[]
  /**
   * The first row stands above the category tiles and the others close the page. There must be at
   * least one, since outfits are looked for in the categories of the first.
   */
  rows: Row[]
  banner: { title: string; subtitle: string; picture: string; link: string }
  /** Outfits, each a list of drawings: see garments.ts. */
  looks: string[][]
}

/** Audiences of the home page. Tabs of the catalogue have the same codes. */
const audiences: Record<string, Audience> = {
  female: {
    title: 'Женщинам',
    picture: 'zhenshchinam',
    slider: 1,
    strip: 'Неделя платьев: −20% на второе. Ещё {timer}',
    categoryIds: [110, 113, 115, 117, 118, 120, 121, 56],
    rows: [
      { title: 'Только что приехали', categoryIds: [101], sort: 'new' },
      { title: 'Чаще всего выбирают', categoryIds: [101], sort: 'popular' },
    ],
    banner: {
      title: 'Жакет и джинсы',
      subtitle: 'Собрано для офиса, в котором можно всё',
      picture: 'zhakety-i-dzhinsy',
      link: '/catalog/zhenskaya-odezhda/zhakety',
    },
    looks: [
      ['blazer-single', 'sweater-roll', 'jeans-straight', 'shoes-loafers', 'bag-tote'],
      ['dress-wrap', 'shoes-pumps', 'bag-baguette'],
      ['coat-robe', 'trousers-wide', 'shoes-chelsea'],
    ],
  },
  male: {
    title: 'Мужчинам',
    picture: 'muzhchinam',
    slider: 2,
    strip: 'Две рубашки по цене одной. Ещё {timer}',
    categoryIds: [130, 131, 132, 133, 134, 136, 138],
    rows: [
      { title: 'Новая коллекция', categoryIds: [102], sort: 'new' },
      { title: 'Берут чаще всего', categoryIds: [102], sort: 'popular' },
    ],
    banner: {
      title: 'Свежая рубашка',
      subtitle: 'Хлопок и лён, которые дышат',
      picture: 'svezhie-rubashki',
      link: '/catalog/muzhskaya-odezhda/rubashki',
    },
    looks: [
      ['blazer-single', 'shirt-classic', 'trousers-straight', 'shoes-chelsea'],
      ['jacket-bomber', 'jeans-straight', 'shoes-sneakers'],
    ],
  },
  children: {
    title: 'Детям',
    picture: 'detyam',
    slider: 3,
    strip: 'Куртка на вырост: обменяем размер бесплатно. Ещё {timer}',
    categoryIds: [150, 151, 152, 153, 154],
    rows: [
      { title: 'Новинки для детей', categoryIds: [103], sort: 'new' },
      { title: 'Любимое', categoryIds: [103], sort: 'popular' },
    ],
    banner: {
      title: 'Кеды на каждый день',
      subtitle: 'Лёгкие, прочные и легко моются',
      picture: 'kedy',
      link: '/catalog/detskaya-obuv/kedy',
    },
    looks: [['tee-crew', 'trousers-straight', 'shoes-sneakers']],
  },
}

/**
 * The choices keep the order in which the audiences are written above.
 */
export const variants = Object.entries(audiences).map(
  ([variant, { title, picture }]): HomepageVariant => ({
    variant,
    title,
    image: `/scenes/${picture}.svg`,
    mobile_image: `/scenes/${picture}.svg`,
  }),
)

/** Products that are worn together. The picture of the first one shows them all. */
function findLook(shop: Shop, kinds: string[], categoryIds: number[], cityId: number): Product[] {
  // One search serves the whole outfit. It keeps the order of `popular`, so the `find` below takes
  // the first match in that order for each kind.
  const products = findProducts(
    { categoryIds, isHideOutOfStock: true, sort: 'popular' },
    cityId,
    getStockedProducts(shop),
  )
  // A kind without a match adds nothing, so an outfit of three may come out with two products, or
  // empty. The slashes make the kind match a whole part of the image's path, not the beginning of
  // a longer name.
  const found = kinds.flatMap(kind => products.find(({ record }) => record.image.includes(`/${kind}/`)) ?? [])
  // The ids follow the order of the kinds: products 12, 40 and 7 give `/looks/12-40-7.svg`.
  const image = `/looks/${found.map(({ record }) => record.id).join('-')}.svg`
  // Only index 0 gets the joint picture; for the others the spread of `false` adds nothing. It
  // must come after the product's own fields to replace their `image`. The copy leaves the product
  // itself unchanged.
  return found.map((product, index) => ({ ...productInCity(product, cityId), ...(!index && { image }) }))
}

/** What the home page shows an audience: only goods that the city has. */
export function segmentsOf(shop: Shop, variant: string, cityId: number): Partial<HomepageSegment>[] {
  // An unknown audience gets an empty page. A plain lookup would also find inherited names such as
  // `toString`, and the code below would then fail on their missing `rows`.
  if (!Object.hasOwn(audiences, variant)) return []
  const { slider, strip, categoryIds, rows, banner, looks } = audiences[variant]
  const [first, ...others] = rows.map(
    ({ title, ...question }, index): Partial<HomepageSegment> => ({
      id: slider * 10 + index,
      type: 'ProductListByGroupSegment',
      title,
      products: findProducts({ ...question, isHideOutOfStock: true }, cityId, getStockedProducts(shop))
        .slice(0, 10)
        .map(product => productInCity(product, cityId)),
    }),
  )
  // Five of these segments share the id `slider`, so an id alone doesn't identify a segment; its
  // type is needed too.
  return [
    {
      id: slider,
      type: 'slider',
      banners: banners.filter(entry => entry.slider === slider).map(entry => entry.record),
    },
    {
      id: slider,
      type: 'stretch-mark',
      stretchMarks: [
        { id: 520 + slider, text: strip, use_timer: true, date_end: dayAhead(2 + slider), layout_code: 'gray_mode' },
      ],
    },
    first,
    {
      id: slider,
      type: 'CategoryListSegment',
      categories: categories
        .filter(({ id }) => categoryIds.includes(id))
        .map(({ id, name, slug }) => ({ name, slug, segment_image: `${id}.svg` })),
    },
    {
      id: slider,
      // Some storefronts write types like this, others "BannerSegment".
      type: 'banner-segment',
      title: banner.title,
      subtitle: banner.subtitle,
      banner: {
        click_url: banner.link,
        image: `scenes/${banner.picture}.svg`,
        mobileImage: `scenes/${banner.picture}.svg`,
      },
    },
    {
      id: slider,
      type: 'LookSegment',
      title: 'Образ целиком',
      description: 'Выбери размеры и добавь в корзину то, чего не хватает',
      looks: looks.map(kinds => findLook(shop, kinds, rows[0].categoryIds, cityId)),
    },
    ...others,
  ]
}

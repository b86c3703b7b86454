/*
 * Answers the search box and the promotional strips. Both search routes go through one helper over
 * the stocked products; the product list respects the chosen category, while the category lists
 * ignore it so that the customer can see matches elsewhere.
 */
import type { SearchLightInfo } from '@/data/records/category'
import type { StretchMarkData } from '@/data/records/content'
import type { Answers, Call } from '../answers'
import { categories, pathOf } from '../assortment/categories'
import { findProducts, productInCity } from '../assortment/findProducts'
import { couponEnd } from '../cart/coupons'
import { getStockedProducts } from '../cart/stock'
import { flatten, searchCategories } from '../listing/searchCategories'

type SearchCall = Call<{ searchText: string; categoryId?: number | string | null; size?: number }>

/**
 * A categoryId that is missing, null, 0 or empty passes no category at all, the same as isNarrowed
 * being false.
 */
const search = ({ shop, body, cityId }: SearchCall, isNarrowed = true) =>
  findProducts(
    { searchText: body.searchText, categoryIds: isNarrowed && body.categoryId ? [body.categoryId] : [] },
    cityId,
    getStockedProducts(shop),
  )

/** "Платье миди из льна &laquo;Сад&raquo;" becomes "платье миди из льна". */
const suggest = (name: string) => name.replace(/ &.*/, '').toLowerCase()

/**
 * Keyed by page. The load route skips pages without an entry, so asking for an unknown one is no
 * error.
 */
const strips: Record<string, StretchMarkData> = {
  cart: {
    id: 510,
    text: 'Скидка 1 000 ₽ на заказ от 10 000 ₽ по промокоду MINUS1000. Ещё {timer}',
    use_timer: true,
    date_end: couponEnd,
    layout_code: 'gray_mode',
    count_days_mobile_download: 0,
  },
}

export const searches: Answers = {
  'POST /elastic/search/light-search': (call: SearchCall): SearchLightInfo => {
    const found = search(call)
    const names = flatten(searchCategories(search(call, false)))
    return {
      productList: found.slice(0, call.body.size ?? 4).map(product => productInCity(product, call.cityId)),
      categoryList: names.slice(0, 8).map(({ id, name, level }) => {
        // From the third level down, the title adds the name at the top of the category's path in
        // brackets, which tells apart categories of the same name. The lookup expects every id
        // from searchCategories to exist in categories.
        const [audience] = pathOf(categories.find(category => category.id === id)!)
        return { id, level, name, seo_title: level > 2 ? `${name} (${audience!.name})` : name }
      }),
      suggestionsList: [...new Set(found.map(({ record }) => suggest(record.name)))].slice(0, 6),
    }
  },
  'POST /elastic/search/search-navigation': (call: SearchCall) => searchCategories(search(call, false)),

  'POST /elastic/stretch-marks/load': ({ body }: Call<{ values: string[] }>) => ({
    items: body.values.flatMap(page => strips[page] ?? []),
  }),
}

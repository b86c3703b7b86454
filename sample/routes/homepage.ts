/*
 * Supplies the home page with its variants, segments, banners and popular products. Banners are
 * narrowed to one slider only if the query names it. Stock comes from the shop of the call, so
 * popular products reflect that shop's state.
 */
import type { Answers, Call } from '../answers'
import { banners } from '../assortment/banners'
import { findProducts, productInCity } from '../assortment/findProducts'
import { getStockedProducts } from '../cart/stock'
import { segmentsOf, variants } from '../content/homepage'

export const homepage: Answers = {
  'POST /elastic/segments/variant-list': () => ({ items: variants }),
  'POST /elastic/segments/load-segments': ({ shop, body }: Call<{ variant: string; cityId: number }>) =>
    segmentsOf(shop, body.variant, Number(body.cityId)),
  'GET /es/cms-banners/list/:city': ({ query }) =>
    banners.filter(({ slider }) => !query.sliderId || slider === Number(query.sliderId)).map(({ record }) => record),
  'GET /es/popular/:size/:city': ({ shop, params }) => {
    const cityId = Number(params.city)
    // The list is cut to size before productInCity runs, so only the products that are sent get
    // converted.
    return findProducts({ sort: 'popular', isHideOutOfStock: true }, cityId, getStockedProducts(shop))
      .slice(0, Number(params.size))
      .map(product => productInCity(product, cityId))
  },
}

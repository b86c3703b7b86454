/*
 * Serves pages, blocks, promotions and banners from fixed content. Pages and blocks are given
 * their ids once, when the module loads, and are then found by id or identifier through the same
 * `find`; promotions are worked out for the city in each query.
 */
import type { CmsBlockItem, CmsPage } from '@/data/records/content'
import type { Answers, Call } from '../answers'
import { banners } from '../assortment/banners'
import { blocks } from '../content/blocks'
import { footerMenu, headerLinks } from '../content/menus'
import { pages } from '../content/pages'
import { promotionsIn } from '../content/promotionsIn'

/**
 * Ids follow the order of the pages, starting at 10, so inserting a page shifts those after it.
 * The home page's 2 lies below that range and cannot clash.
 */
const allPages = Object.entries(pages).map(
  ([identifier, [title, description, content]], index): [string, CmsPage & { id: number }] => {
    // The home page has the id that the app is configured for.
    const id = identifier === 'home' ? 2 : index + 10
    return [
      identifier,
      { id, title, content, content_heading: title, meta_title: title, meta_description: description },
    ]
  },
)

/**
 * The blocks are spread last, so one with the name of a menu above would replace it.
 */
const allBlocks = Object.entries({
  vl_header: JSON.stringify({ links: headerLinks }),
  vl_footer_menu: JSON.stringify({ links: footerMenu }),
  ...blocks,
}).map(([identifier, content], index): [string, CmsBlockItem] => [identifier, { id: index + 1, content }])

/** Finds an entry by its identifier or its id, whichever the path names. */
const find = <T extends { id: number }>(items: [string, T][], { key, '*': value }: Record<string, string>) =>
  items.find(([identifier, { id }]) => (key === 'id' ? String(id) : identifier) === value)?.[1]

export const content: Answers = {
  'GET /es/cms-page/:key/*': ({ params }) => find(allPages, params),
  'GET /es/cms-block/:key/*': ({ params }) => find(allBlocks, params),

  'GET /es/promo-actions': ({ query }) => promotionsIn(Number(query.cityId)),
  'GET /es/promo-actions/:key': ({ params, query }) =>
    promotionsIn(Number(query.cityId)).find(({ url_key }) => url_key === params.key),

  'POST /elastic/banner-slider/load-banners': ({ body }: Call<{ key: string; values: unknown[] }>) => {
    const wanted = body.values.map(Number)
    // Banners keep the order of their table, not that of the requested values.
    const found = banners.filter(({ slider, record }) =>
      wanted.includes(body.key === 'slider_id' ? slider : record.banner_id),
    )
    return { items: found.map(({ record }) => record) }
  },
}

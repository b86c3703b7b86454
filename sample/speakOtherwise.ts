/** How answers may differ although they mean the same. Storefronts are free in all of this. */
interface Saying {
  /** The calls whose answers differ so. */
  to: RegExp
  /** Only records with this field differ. */
  with?: string
  /** Other names of fields. */
  names?: Record<string, string>
  /** Numbers that come as texts. */
  texts?: string[]
  /** Sums that come as "1999.00". */
  sums?: string[]
  /** Fields that are left out. */
  without?: string[]
  /** The only fields that are sent. */
  only?: string[]
  /** Lists that stay lists even if empty: others become `null`. */
  lists?: string[]
  /** Lists in place of which only their last record is sent. */
  single?: string[]
}

const tiles =
  /load-(products-for-catalog|category-recommendation|related-products|segments)|history-products|popular|light-search/
const products = new RegExp(`${tiles.source}|elastic/product/|recommendation-products|es/wishlist`)
const cart = /bx-basket|api\/cart|split-cart/

const dialect: Saying[] = [
  { to: /es\/cities|bx-addresses/, names: { latitude: 'geo_lat', longitude: 'geo_lon' } },

  {
    to: products,
    texts: ['id', 'childId', 'product_size', 'childProductSize', 'product_id', 'entity_id', 'channel_id'],
    sums: ['price', 'regular_price', 'special_price', 'sale_price', 'price_rule', 'credit_price'],
  },
  { to: products, with: 'product_idfmc', texts: ['rating_summary', 'rating_count', 'manufacturer', 'color_swatches'] },
  { to: tiles, with: 'product_idfmc', names: { id: 'product_id', url_key: 'product_url_key' }, single: ['category'] },
  { to: /es\/wishlist/, with: 'product_idfmc', names: { url_key: 'product_url_key' } },
  { to: /load-(related|complete-look)-products|personal-discount/, lists: ['items', 'discount_info'] },
  { to: /elastic\/category|es\/catalog/, texts: ['id', 'parent_id', 'level', 'category_belongs_menu', 'activeTabId'] },
  { to: /shipping-rates/, texts: ['min_delivery_date', 'max_delivery_date'] },

  {
    to: cart,
    names: { global_messages: 'cart_global_messages', color: 'pexo_color' },
    texts: ['item_id', 'product_id', 'manufacturer_id', 'items_qty'],
    sums: ['amount', 'value'],
    without: ['idmfc', 'idfmc', 'totals'],
  },
  {
    to: /set-products/,
    with: 'last_shipping_method',
    only: [
      'quote_id',
      'last_shipping_method',
      'pickup_point_id',
      'city_of_default_pickup_point',
      'customer_last_address_id',
    ],
  },
  { to: /estimate-shipping-methods/, texts: ['item_id'], lists: ['child_estimates'] },
  { to: /pickup-points-info|shopping-centers/, texts: ['latitude', 'longitude'] },
  { to: /shipping-information/, names: { title: 'name' } },
  { to: /totals|selected-payment-method/, sums: ['amount', 'value'], texts: ['used_bonuses', 'max_used_bonuses'] },
  { to: /place-order/, texts: ['entity_id', 'total_item_count'], sums: ['shipping_amount', 'grand_total'] },

  {
    to: /orders\/liteData/,
    texts: ['product_id', 'channel_id', 'items_count'],
    sums: ['special_price_total', 'original_price_total', 'discount_total', 'shipping_amount_total'],
  },
  { to: /offline-orders/, texts: ['id', 'product_id'] },
  { to: /bx-review/, texts: ['item_id', 'product_id', 'rating_summary'] },
  { to: /get-new-request-form-info/, texts: ['item_id', 'stock_id'] },
  { to: /get-return-request/, texts: ['id', 'entity_id'], sums: ['grand_total', 'return_amount', 'row_total'] },
  { to: /user-bonuses/, with: 'type_text', texts: ['amount'] },
  { to: /user-address/, texts: ['id', 'default_shipping', 'default_billing'], lists: ['items'] },
]

/**
 * The answer as another storefront may give it: with other names, ids and sums as texts, flags as 0 and 1, `&quot;` in
 * texts, `null` for an empty list, without optional fields, with one record in place of a list or the other way round.
 * `SAMPLE_DIALECT=other npm start` opens the shop with such answers; in a test, `storefront.speakOtherwise()` does so
 * for the calls that follow.
 */
export function speakOtherwise(call: string, answer: unknown, question: unknown) {
  const sayings = dialect.filter(({ to }) => to.test(call))
  // The search index sends only what it is asked for.
  const asked = (question as { includes?: string[] } | undefined)?.includes?.map(name => name.split('.')[0])
  if (asked) sayings.push({ to: tiles, with: 'product_idfmc', only: asked })
  const said = say(answer, sayings)
  return /place-order/.test(call) && !Array.isArray(said) ? [said] : said
}

const references: Record<string, string> = {
  '&': '&amp;',
  '"': '&quot;',
  '«': '&laquo;',
  '»': '&raquo;',
  '№': '&#8470;',
}

function say(value: unknown, sayings: Saying[]): unknown {
  // Neither markup nor JSON nor addresses. Some names have references in the sample's usual words, too.
  if (typeof value === 'string' && !/[<{]|:\/\//.test(value)) {
    return value.replace(/&(?!#?\w+;)|["«»№]/g, sign => references[sign])
  }
  if (Array.isArray(value)) return value.length ? value.map(entry => say(entry, sayings)) : null
  if (typeof value === 'boolean') return Number(value)
  if (!value || typeof value !== 'object') return value
  const fitting = sayings.filter(saying => !saying.with || saying.with in value)
  const has = (list: 'texts' | 'sums' | 'without' | 'lists' | 'single', name: string) =>
    fitting.some(saying => saying[list]?.includes(name))
  const names: Record<string, string> = Object.assign({}, ...fitting.map(({ names }) => names))
  const replaced = Object.keys(names).flatMap(name => (name in value ? names[name] : []))

  const fields = Object.entries(value).flatMap(([name, held]) => {
    const isAsked = fitting.every(({ only }) => !only || only.includes(name))
    if (!isAsked || has('without', name) || replaced.includes(name)) return []
    return [[names[name] ?? name, sayField(name, held)]]
  })
  return Object.fromEntries(fields)

  function sayField(name: string, held: unknown) {
    if (typeof held === 'number' && has('sums', name)) return held.toFixed(2)
    if (typeof held === 'number' && has('texts', name)) return String(held)
    if (typeof held === 'boolean') return String(Number(held))
    if (Array.isArray(held) && !held.length && has('lists', name)) return held
    return say(Array.isArray(held) && has('single', name) ? held.at(-1) : held, sayings)
  }
}

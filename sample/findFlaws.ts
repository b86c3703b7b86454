/*
 * Checks a received call against a table of what its route needs, and gives back the mistakes as
 * lines of text; the list is empty if none were found. `findFlaws` takes the route's fields from
 * the table, looks them up in the address, the headers or the body, and then searches the whole
 * call for texts left by missing values. `holds` and `findSlips` do the work on nested values by
 * calling themselves. Nothing is kept between calls, and the received call isn't changed.
 */
import type { ReceivedCall } from './Shop'

/**
 * What each call has to contain, by its route: fields of its body (in a list, of each entry), "?name" in its address,
 * "name:" among its headers. Fields that may be `null` aren't listed, since a broken number arrives as `null`, too.
 */
const needed: Record<string, string> = {
  'POST /api/cart/create': '?token',
  'POST /api/cart/add-item':
    '?cityId x-use-short-cart-info: cartItem.sku cartItem.qty cartItem.simple_sku cartItem.product_id ' +
    'cartItem.product_option.extension_attributes.configurable_item_options.option_id ' +
    'cartItem.product_option.extension_attributes.configurable_item_options.option_value',
  'POST /api/cart/add-items':
    'cartItems.sku cartItems.qty cartItems.simple_sku cartItems.product_id ' +
    'cartItems.product_option.extension_attributes.configurable_item_options.option_value',
  'POST /api/cart/reserve': 'sku option_value source_code phone',
  'POST /api/ext/bx-basket/items-qty': 'cartItem.qty cartItem.item_id cartItem.product_id',
  'POST /api/ext/bx-basket/apply-coupon': 'quoteId code',
  'POST /api/ext/bx-basket/aply-coupon-for-selected-products': 'coupon_code items_info.item_id items_info.qty',
  'POST /es/recommendation-products': 'idfmcList cityId type',

  'POST /api/ext/bx-checkout/set-products':
    'callback-version: x-cart-id: coupon_code items_info.qty items_info.item_id',
  'POST /api/ext/bx-checkout/estimate-shipping-methods': 'cartId address.city',
  'POST /api/ext/bx-checkout/estimate-shipping-methods-by-address-id':
    'x-lockdown-valid: x-get-intervals: cartId addressId',
  'POST /api/ext/bx-checkout/pickup-points-info': 'city cartId only_in_stock isNeedNewResponseFormat',
  'POST /api/ext/bx-checkout/shipping-information/:id':
    'addressInformation.shipping_address.firstname addressInformation.shipping_address.lastname ' +
    'addressInformation.shipping_address.telephone addressInformation.shipping_address.city ' +
    'addressInformation.billing_address.firstname addressInformation.billing_address.telephone ' +
    'addressInformation.shipping_carrier_code addressInformation.shipping_method_code',
  'POST /api/ext/bx-checkout/delivery-date-time': 'delivery_date delivery_time_interval cartId',
  'POST /api/ext/bx-checkout/selected-payment-method/:id': 'method additional_data',
  'POST /api/ext/bx-checkout/place-order/:id':
    'customer_order_info.firstname customer_order_info.lastname customer_order_info.telephone payment_method.method ' +
    'test_variant_catalog',

  'GET /api/ext/bx-bonuses/user-bonuses': 'client-id: callback-version:',
  'GET /api/ext/bx-bonuses/user-bonus-details': 'client-id: callback-version:',
  'POST /api/ext/bx-bonuses/product': 'client-id: productInfo.idmfc productInfo.price clientId',
  'POST /api/ext/bx-bonuses/get-pay-calc-by-product': 'client-id: idmfc price basePrice',
  'POST /api/ext/bx-bonuses/get-pay-calc-by-cart':
    'client-id: items.item_id items.idmfc items.price items.base_price items.qty',
  'POST /api/ext/bx-bonuses/cart': 'client-id: quoteList items.idmfc items.price items.qty',
  'POST /api/ext/bx-bonuses/apply': 'x-notify-type: cartId bonuses',
  'POST /api/ext/bx-bonuses/remove': 'quoteId',

  'POST /api/ext/bx-user/login-by-phone': 'username password constantPassword phone',
  'POST /api/ext/bx-user/registration':
    'phone customer.firstname customer.lastname customer.email customer.dob customer.gender ' +
    'customer.extension_attributes.confirm_phone_token customer.custom_attributes',
  'POST /api/ext/bx-user/generate-confirmation-code': 'type phone',
  'POST /api/ext/bx-user/confirm-registration-phone': 'phone token confirmCode',
  'POST /api/ext/bx-user/confirm-phone': 'token confirmCode',
  'POST /api/ext/bx-user/reset-password-by-phone': 'phone confirmCode newPassword secureToken',
  'POST /api/ext/bx-user/reset-password': 'resetToken email newPassword',
  'POST /api/user/authorization': 'userToken',
  'POST /api/user/reset-password': 'email',
  'POST /api/user/change-password': '?token currentPassword newPassword',
  'POST /api/user/join-loyalty-program': '?token firstname lastname email dob gender phone_number',
  'POST /api/user/change-me': '?token customer.id customer.email customer.firstname customer.lastname',
  'POST /api/user/subscribe': 'email',
  'GET /api/user/me': '?token',

  'GET /api/ext/bx-user/get/customers/orders/liteData': '?token ?page ?count',
  'POST /api/ext/bx-user/counts-by-filter': '?token filters.status',
  'GET /api/ext/bx-user/offline-orders': '?token',
  'POST /api/ext/bx-user/cancel-order': 'token orderId',
  'GET /api/ext/bx-user/reorder/:id': '?token cache-control:',
  'GET /api/ext/bx-user/requisites/': '?token',
  'POST /api/ext/bx-user/add-requisites/':
    '?token requisites.type requisites.detail_name requisites.firstname requisites.lastname',
  'POST /api/ext/bx-user/del-requisites/': '?token id',
  'POST /api/ext/bx-user/return/photo':
    'order_item.sku order_item.order_item_id order_item.images.name order_item.images.content',
  'POST /api/ext/bx-user/create-return-request':
    '?token return.fullname return.customer_id return.order_id return.telephone return.return_date ' +
    'return.items.order_item_id return.items.return_reason_id',
  'POST /api/ext/bx-user/user-address':
    'address.customer_id address.firstname address.lastname address.telephone address.custom_attributes.attribute_code',
  'POST /api/ext/bx-user/user-address-delete': 'addressId',
  'POST /api/ext/bx-user/bind-client-to-city': '?token city_id city_title',
  'POST /api/ext/bx-user/product/admission': 'sku idfmc email city_id',
  'GET /api/ext/bx-user/get/dadata/address': '?term',
  'POST /api/ext/bx-addresses/nearest-city': 'query',
  'POST /api/ext/bx-addresses/city-by-position': 'lat lon',
  'POST /api/ext/bx-addresses/nearest-city-by-position': 'lat lon',
  'POST /es/wishlist/list': 'cityId page token items from perPage isPage isPaginationReq',
  'POST /api/ext/bx-user/wishlist': '?token ?cityId product_ids',

  'POST /es/configs': 'path size',
  'POST /elastic/configs/load-configs': 'path size',
  'POST /elastic/banner-slider/load-banners': 'key values',
  'POST /elastic/segments/variant-list': 'code type',
  'POST /elastic/segments/load-segments': 'variant code type cityId platform',
  'POST /elastic/stretch-marks/load': 'key values',
  'POST /elastic/search/light-search': 'size searchText',
  'POST /elastic/search/search-navigation': 'searchText',
  'POST /es/catalog': 'level type',
  'POST /elastic/category/load-category-page': 'urlPath cityId device',
  'POST /elastic/category/load-brand-page': 'urlKey cityId device',
  'POST /elastic/category/load-filters-aggregations': 'categoryIds isHideOutOfStock cityId filterValues',
  'POST /elastic/category/load-dynamic-filters-data-by-filters': 'isHideOutOfStock cityId filterValues filters',
  'POST /elastic/attribute/load-attribute-list': 'filterValues filterField',

  'POST /elastic/product/load-product-page': 'url_key',
  'POST /elastic/product/load-product-dynamic-info': 'key value selectSize needExternalProduct',
  'POST /elastic/product/load-product-breadcrumbs': 'categoryId',
  'POST /elastic/product/load-products-for-catalog': 'filters categoryIds isHideOutOfStock cityId size from sort',
  'POST /elastic/product/load-category-recommendation': 'recommendationProductList size',
  'POST /elastic/product/load-complete-look-products': 'relatedProductsIdmfc cityId',
  'POST /elastic/product/load-related-products':
    'searchParams.key searchParams.values size isHideOutOfStock cityId includes',
  'POST /elastic/product/load-replacement-products-for-order': 'productIdfmcWithSizeLabelMapping',
  'POST /es/history-products': 'cityId items',
  'POST /api/ext/bx-product/save-history': 'token list.idfmc list.visit_date',
  'POST /api/ext/bx-product/load-history': 'token items',
  'POST /api/ext/bx-product/shipping-rates': 'city',
  'POST /api/ext/bx-segment/personal-discount-by-rules/:size': 'rule_ids',
  'POST /api/ext/bx-shopping-centers/load-shopping-centers': 'size city',
  'POST /api/ext/bx-shopping-centers/shop-list': 'shopId',
  'POST /api/ext/bx-shopping-centers/city-shipping-info': 'city dadata_details',

  'POST /api/ext/bx-review/load/:id': 'productArticule page sort',
  'POST /api/ext/bx-review/getAvailability': 'productIds',
  'GET /api/ext/bx-review/review-statuses': '?page ?page_size',
  'POST /api/ext/bx-review/create':
    'review_data.entity_pk_value review_data.ratings.option_id review_data.ratings.rating_id review_data.nickname ' +
    'review_data.size review_data.detail images',
}

/** Mistakes in a call to this route, such as "POST /api/cart/add-item: cartItem.sku is missing". */
export function findFlaws(route: string, { path, query, headers, body }: ReceivedCall): string[] {
  // Logs aren't checked: they quote whatever went wrong.
  if (!/^\/(mobile-)?(api|es|elastic)\//.test(path)) return []
  // The key has to match the table to the letter: method, space, path with its `:id`, and the
  // slash at the end where there is one. A route that isn't listed starts with no fields, but is
  // still checked for the city header and for slips. `split` makes a new array each time, so the
  // `push` below doesn't reach the table. Where an entry is joined from several strings, the space
  // at the end of a piece keeps two fields from becoming one.
  const fields = needed[route]?.split(' ') ?? []
  // A statement is opened by a plain link, which has no such header.
  if (!path.includes('print-formular')) fields.push('x-city-id:')
  // A field's first or last character tells where to look, so both marks are tested before the
  // field is taken for a path in the body.
  const isThere = (field: string) => {
    // Asks for the name alone: a parameter with an empty value counts as there.
    if (field.startsWith('?')) return field.slice(1) in query
    // The colon is cut off, so `x-city-id:` looks for the key `x-city-id`. Case matters here, and
    // the table writes header names in lower case.
    if (field.endsWith(':')) return field.slice(0, -1) in headers
    // `cartItem.qty` becomes the steps `cartItem` and `qty`. Without a body every such field is
    // missing, which is why the `GET` entries list just address and header fields.
    return holds(body, field.split('.'))
  }
  // The marks stay in the message, as in "?token is missing" or "x-city-id: is missing", and show
  // where the field belongs.
  const missing = fields.filter(field => !isThere(field)).map(field => `${field} is missing`)
  // Wrapping the four parts in one object makes the name of a slip start with its part, as in
  // `POST /api/cart/add-item: body.cartItem.sku says "undefined"`. For `holds` such a field is
  // there, since it has a text, so it takes this second search to find it.
  return [...missing, ...findSlips({ path, query, headers, body })].map(flaw => `${route}: ${flaw}`)
}

/** A list holds a field if each of its entries does. */
function holds(value: unknown, [name, ...rest]: string[]): boolean {
  // Stands before the check for the path's end, so a field whose own value is `null` counts as
  // missing, just like one whose parent isn't there. It also keeps the lookup below from throwing.
  // Zero, `false` and an empty text get past it and count as there.
  if (value === undefined || value === null) return false
  // The path is used up and something was found. For `product_ids` that is the list itself, whose
  // entries aren't looked at.
  if (!name) return true
  // A list uses up no step of the path: its entries get the same name and rest. With
  // `items_info.qty`, the list `[{ qty: 1 }, {}]` fails on its second entry. An empty list passes,
  // since `every` is true when there is nothing to test.
  if (Array.isArray(value)) return value.every(entry => holds(entry, [name, ...rest]))
  // Goes one step down. For `cartItem.qty` and the body `{ cartItem: { qty: 0 } }`, the calls get
  // the body, then `{ qty: 0 }`, then 0 with no steps left, which is true. A number where an
  // object was expected gives `undefined` here, and so `false` in the next call.
  return holds((value as Record<string, unknown>)[name], rest)
}

/** Finds texts such as "undefined", which come from missing values. */
function findSlips(value: unknown, name = ''): string[] {
  // `typeof null` is "object", too; the first half keeps `null` away from `Object.entries`, which
  // would throw.
  if (value && typeof value === 'object') {
    // Lists go this way as well, with positions for names: the second entry's `sku` is
    // `body.cartItems.1.sku`. The outermost name is empty, and testing for that spares the names a
    // leading dot.
    return Object.entries(value).flatMap(([key, held]) => findSlips(held, name ? `${name}.${key}` : key))
  }
  // Numbers, booleans and `null` end here without a slip.
  if (typeof value !== 'string') return []
  // Some fields hold JSON, where `null` is a value.
  const slip = /^[{[]/.test(value) ? /undefined|NaN|"null"/ : /\b(undefined|null|NaN)\b|\[object /
  // In plain text the words must stand alone: "/user/undefined" is a slip, "nullable" isn't. In
  // text that begins with a brace or a bracket, `{"a":null}` passes and `{"a":"null"}` is a slip,
  // because there the word has to fill the quotes. Case matters in both patterns.
  return slip.test(value) ? [`${name} says "${value}"`] : []
}

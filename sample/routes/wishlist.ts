import type { Answers, Call } from '../answers'
import { productInCity } from '../assortment/findProducts'
import { findProduct } from '../assortment/products'
import { stocked } from '../cart/stock'
import { customerOf, customerOrGuest } from '../customers/customerOf'

interface ListRequest {
  /** Empty for a guest. */
  token: string
  cityId: string
  page: number
  items: { product_id: number | string; store_id?: string }[]
  perPage: number
  isPage: boolean
  selectedCategoryId: number | null
}

/** Ids of sizes that customers keep in their profiles, by the customer's id. */
const newWishlists = () => new Map<number, Set<number>>()

function savedIds(call: Call) {
  const lists = call.shop.keep(newWishlists)
  const { id } = customerOf(call)
  if (!lists.has(id)) lists.set(id, new Set())
  return lists.get(id)!
}

/** The sessions that have sent their list. */
const newGreetings = () => new Set<string>()

/**
 * A session's first list brings what the guest had liked. Later ones may still hold what the customer has removed on
 * another device since: hearts have calls of their own.
 */
function listedIds(call: Call<ListRequest>) {
  const { token, items } = call.body
  const sent = items.map(({ product_id }) => Number(product_id))
  if (!customerOrGuest(call)) return sent
  const greetings = call.shop.keep(newGreetings)
  const saved = savedIds(call)
  if (!greetings.has(token)) {
    const all = [...sent, ...saved]
    saved.clear()
    for (const id of all) saved.add(id)
  }
  greetings.add(token)
  return [...saved]
}

export const wishlist: Answers = {
  /** Products that the device or the profile keeps, as they are now. */
  'POST /es/wishlist/list': (call: Call<ListRequest>) => {
    const { page, perPage, isPage, selectedCategoryId } = call.body
    const city = Number(call.body.cityId) || call.cityId
    const all = listedIds(call).flatMap(id => {
      const found = findProduct(id)
      if (!found) return []
      const { configurable_children, ...product } = productInCity(stocked(call.shop, found), city)
      const size = configurable_children?.find(child => child.id === id) ?? configurable_children![0]
      return [
        {
          category: found.categories.at(-1)!,
          item: {
            product_id: id,
            store_id: String(city),
            qty: 1,
            product: {
              ...product,
              idmfc: product.product_idfmc,
              configurable_children: [size],
              canAddToCart: size.childAvailableForOnlineBuy,
              canReserve: !!size.shopSourceCodesForReservation?.length,
            },
          },
        },
      ]
    })
    const chosen = all.filter(({ category }) => !selectedCategoryId || category.id === selectedCategoryId)
    const start = isPage && !selectedCategoryId ? (page - 1) * perPage : 0
    return {
      wishlistItems: chosen
        .slice(start, isPage && !selectedCategoryId ? start + perPage : undefined)
        .map(({ item }) => item),
      categoryList: [...new Set(all.map(({ category }) => category))].map(({ id, name }) => ({ id, name })),
      itemsCount: all.length,
      isWishlistRequestDisabled: false,
    }
  },

  'POST /api/ext/bx-user/wishlist': (call: Call<{ product_ids: (number | string)[] }>) => {
    for (const id of call.body.product_ids) savedIds(call).add(Number(id))
    return true
  },
  'DELETE /api/ext/bx-user/wishlist/:id': call => savedIds(call).delete(Number(call.params.id)),
}

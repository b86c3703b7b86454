import type { Answers, Call } from '../answers'
import { productInCity } from '../assortment/findProducts'
import { findProduct } from '../assortment/products'
import { stocked } from '../cart/stock'
import { customerOf, customerOrGuest } from '../customers/customerOf'

interface ListRequest {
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

export const wishlist: Answers = {
  /** Products that the device or the profile keeps, as they are now. */
  'POST /es/wishlist/list': (call: Call<ListRequest>) => {
    const { items, page, perPage, isPage, selectedCategoryId } = call.body
    const ids = items.map(({ product_id }) => Number(product_id))
    const saved = customerOrGuest(call) ? savedIds(call) : new Set<number>()
    for (const id of ids) saved.add(id)

    const city = Number(call.body.cityId) || call.cityId
    const all = [...new Set([...ids, ...saved])].flatMap(id => {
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

import type { ProductToAdd } from '@/data/modules/basket/basket.lines'
import type { Store } from '@/data/store'

/**
 * Gives a function that puts a size into the cart. Who calls it again for the same size, after it or a later step has
 * failed, adds nothing twice: the server's cart says whether the pieces are there.
 */
export function putIntoCart({ state, dispatch }: Store) {
  let last: { childId: number; pieces: number } | undefined

  const count = (childId: number) =>
    state.basket.items.items.reduce((sum, { product_id, qty }) => sum + (product_id === childId ? qty : 0), 0)
  async function hasArrived({ childId, pieces }: NonNullable<typeof last>) {
    await dispatch('basket/fetchItems', { needLoader: false })
    return count(childId) >= pieces
  }

  return async (product: ProductToAdd, qty: number) => {
    const { childId } = product
    if (last?.childId === childId) {
      if (await hasArrived(last)) return
    } else last = { childId, pieces: count(childId) + qty }
    try {
      await dispatch('basket/addItem', { product, isLoader: false, qty })
    } catch (failure) {
      // Perhaps only the answer was lost.
      if (!(await hasArrived(last).catch(() => false))) throw failure
    }
  }
}

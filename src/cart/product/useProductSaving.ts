import { nextTick } from 'vue'
import { appMetrica, ecommerceTracker, trackCartContents, trackRrocketEvent, trackVkEvent } from '@/analytics/trackers'
import { failureText } from '@/core/failureText'
import type { ProductToAdd } from '@/data/modules/basket/basket.lines'
import { getProductActualPrice } from '@/data/products/productPrices'
import type { CartItemData } from '@/data/records/cart'
import type { Product } from '@/data/records/product'
import { useStore } from '@/data/store'
import { tickInPlace } from '../cartRules'
import { notifyOfProduct } from './notifyOfProduct'
import type { OriginProductRef } from './OriginProductRef'

export interface SavingOptions {
  /** The line that the product replaces. */
  replaced?: Pick<OriginProductRef, 'item_id'> | null
  /** The new line gets as many pieces as the one that it replaces. */
  isKeepingQty?: boolean
  /** Loads the cart's lines again. */
  isNeedFetchItems?: boolean
}

function reportAddition(product: Product & ProductToAdd, qty: number) {
  trackRrocketEvent({ event: 'addToBasket', content: product })
  trackVkEvent({ event: 'addToBasket', content: { product } })
  ecommerceTracker().ecommerceAdd(product)
  // AppMetrica wants a line of the cart, which hasn't loaded yet.
  const price = getProductActualPrice(product)
  appMetrica().addCartItemEventFromCart({
    sku: product.childSku,
    name: product.name,
    qty,
    price_per_unit: price,
    row_total_original: (product.regular_price ?? price) * qty,
    row_total_with_discount: price * qty,
  })
}
function reportRemoval(line: CartItemData) {
  appMetrica().removeCartItemEventFromCart(line)
  ecommerceTracker().ecommerceRemove(line)
}

/** Puts the dialog's product into the cart, and takes out the line that it replaces. */
export function useProductSaving() {
  const { state, getters, dispatch } = useStore()
  /** The size that is already in the cart, while the line that it replaces still has to be removed. */
  let addedId: number | undefined

  async function remove(item_id: number, line?: CartItemData) {
    try {
      await dispatch('basket/removeItem', { product: { item_id } })
    } catch (failure) {
      const message = 'Новый товар уже в корзине, а прежний убрать не удалось. Попробуйте ещё раз'
      throw new Error(message, { cause: failure })
    }
    if (line) reportRemoval(line)
  }
  /** Gives true if all of it worked. */
  return async (product: Product & ProductToAdd, { replaced, isKeepingQty, isNeedFetchItems }: SavingOptions) => {
    const before = state.basket.items.items
    const line = before.find(({ item_id }) => item_id === replaced?.item_id)
    try {
      const qty = (isKeepingQty && line?.qty) || 1
      if (product.childId !== addedId) {
        await dispatch('basket/addItem', { product, isLoader: false, qty })
        addedId = product.childId
        reportAddition(product, qty)
      }
      if (isNeedFetchItems) dispatch('basket/fetchItems', { needLoader: true })
      if (replaced?.item_id) {
        // A line that was sold out couldn't be ticked: its replacement is.
        const isWanted = !line || !!line.error || getters['basket/selectedProductIds'].includes(line.item_id)
        await remove(replaced.item_id, line).finally(async () => {
          await nextTick() // by now the cart's page has ticked what is new
          const ticked = getters['basket/selectedProductIds']
          const list = tickInPlace(before, ticked, state.basket.items.items, product.childId, isWanted)
          await dispatch('basket/updateMonocartInfo', { list })
        })
      }
      notifyOfProduct('success', 'Успешное обновление продукта', 'Ваша корзина обновлена')
      trackCartContents(state.basket.items.items)
      return true
    } catch (failure) {
      notifyOfProduct('error', 'Ошибка при обновлении продукта', failureText(failure))
      return false
    }
  }
}

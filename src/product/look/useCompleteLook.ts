import { computed, shallowRef } from 'vue'
import { failureText } from '@/core/failureText'
import { notify } from '@/data/notify'
import { useStore } from '@/data/store'
import { useBusy } from '@/ui/useBusy'
import { useDevice } from '@/ui/useDevice'
import { addLookToCart } from './addLookToCart'
import { getSelectedProductsMapping, type LookProduct, type LookSelectedProduct } from './look'

/**
 * The products that the customer has chosen of a look, each in one size, and how they get into the cart. `context`
 * names the place in the log; `first` is chosen from the start.
 */
export function useCompleteLook(context: string, first: LookSelectedProduct[] = []) {
  const store = useStore()
  const { isMobile } = useDevice()
  const selectedProducts = shallowRef(first)
  /** On phones, this product's sizes replace the list. */
  const productForChooseSize = shallowRef<LookProduct | null>(null)

  const withoutProduct = (product: LookProduct) =>
    selectedProducts.value.filter(chosen => chosen.product.id !== product.id)

  function selectSizeProduct(chosen: LookSelectedProduct) {
    selectedProducts.value = [...withoutProduct(chosen.product), chosen]
    productForChooseSize.value = null
  }

  /** The product's box was pressed. To be chosen, it also needs a size. */
  function handleChooseProduct(product: LookProduct) {
    const others = withoutProduct(product)
    const [size, another] = product.sortedAvailableSizes?.filter(({ isGone }) => !isGone) ?? []
    if (others.length < selectedProducts.value.length) selectedProducts.value = others
    else if (size && !another) selectSizeProduct({ product, size_id: size.id, label: size.label })
    else if (isMobile.value) productForChooseSize.value = product
  }

  /** Gives true if all are in the cart. What the storefront refused stays chosen. */
  const { isBusy: isAdding, run: addProductsToCart } = useBusy(async () => {
    if (!selectedProducts.value.length) return false
    const products = selectedProducts.value
    try {
      const failedItems = await addLookToCart(store, products)
      for (const { simple_sku, error_text } of failedItems) {
        notify('warning', `Ошибка добавлении товара ${simple_sku}. ${error_text}`, context)
      }
      const refused = failedItems.map(({ simple_sku }) => simple_sku)
      selectedProducts.value = products.filter(
        ({ product, size_id }) =>
          refused.includes(product.product_idfmc) ||
          product.configurable_children.some(
            ({ sku, product_size }) => product_size === size_id && refused.includes(sku),
          ),
      )
      return !failedItems.length
    } catch (failure) {
      notify('error', failureText(failure), context)
      return false
    }
  })

  return {
    selectedProducts,
    selectedProductsMapping: computed(() => getSelectedProductsMapping(selectedProducts.value)),
    productForChooseSize,
    isAdding,
    handleChooseProduct,
    selectSizeProduct,
    addProductsToCart,
  }
}

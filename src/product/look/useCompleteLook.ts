import { computed, shallowRef } from 'vue'
import { failureText } from '@/core/failureText'
import { notify } from '@/data/notify'
import { useStore } from '@/data/store'
import { useBusy } from '@/ui/useBusy'
import { useDevice } from '@/ui/useDevice'
import { addLookToCart } from './addLookToCart'
import { getSelectedProductsMapping, type LookProduct, type LookSelectedProduct } from './look'

/**
 * What the customer has chosen of a look, each product in one size; and the way of it into the cart. `context` says in
 * the log where that was, `first` what goes along anyway.
 */
export function useCompleteLook(context: string, first: LookSelectedProduct[] = []) {
  const store = useStore()
  const { isMobile } = useDevice()
  const selectedProducts = shallowRef(first)
  /** On phones its sizes stand in place of the list. */
  const productForChooseSize = shallowRef<LookProduct | null>(null)

  const withoutProduct = (product: LookProduct) =>
    selectedProducts.value.filter(chosen => chosen.product.id !== product.id)

  function selectSizeProduct(chosen: LookSelectedProduct) {
    selectedProducts.value = [...withoutProduct(chosen.product), chosen]
    productForChooseSize.value = null
  }

  /** Its box was ticked: a size is needed, too. */
  function handleChooseProduct(product: LookProduct) {
    const others = withoutProduct(product)
    const [size, another] = product.sortedAvailableSizes?.filter(({ isGone }) => !isGone) ?? []
    if (others.length < selectedProducts.value.length) selectedProducts.value = others
    else if (size && !another) selectSizeProduct({ product, size_id: size.id, label: size.label })
    else if (isMobile.value) productForChooseSize.value = product
  }

  /** Says whether all of it is in the cart. What the storefront refused stays chosen. */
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

import { logFailure } from '../../log/logFailure'
import { getProductGallery } from '../../products/getProductGallery'
import type { AnyTileProduct } from '../../products/tileFields'
import type { Store } from '../../store'

/** Shows a tile's product on its page until all of it has loaded: the picture in the tile's size is in the cache. */
export function setupPreviewProduct(
  { state, commit }: Store,
  { product, width, height }: { product: AnyTileProduct; width: number; height: number },
) {
  // This file may load only after the product: the preview would then show on the next product's page.
  if (state.product.current?.id === product.id) return
  try {
    const gallery = getProductGallery(product)
    if (gallery.length < 2) gallery.push({ image: '/catalog/product/no_selection', type: 'image' })
    commit('product/product/SET_PREVIEW_PRODUCT', product)
    commit('product/product/SET_PREVIEW_PRODUCT_GALLERY', gallery)
    commit('product/product/SET_PREVIEW_PRODUCT_GALLERY_SIZES', { width, height })
  } catch (failure) {
    throw logFailure(failure, 'Ошибка при сетапе превью продукта. Ошибка: ')
  }
}

/*
 * Works out the addresses of a product's thumbnail, one for wide windows and one for phones. The
 * sizes come from the props or the defaults, and the number of cards in a row, kept in the store's
 * category module, can replace the phone's size. Everything is computed, so the addresses follow
 * changes of the product, the sizes or the view. The category module must be registered, since its
 * state is read without a check.
 */
import { computed } from 'vue'
import { getResizedImageUrl } from '@/core/getResizedImageUrl'
import { useStore } from '@/data/store'
import type { PictureSource } from '@/ui/media/PictureSource'

/** Sizes in pixels, for wide windows and for phones. */
export interface ImageSizes {
  width: { default: number; mobile: number }
  height: { default: number; mobile: number }
}

const defaultThumbnailSizes = {
  width: { default: 628, mobile: 348, oneColumnMobile: 420 },
  height: { default: 942, mobile: 552, oneColumnMobile: 666 },
}

/** A product's main picture as a thumbnail. On phones it is larger if the catalogue shows one card in a row. */
export function useThumbnailSize(props: { product: { image?: string }; customImageSizes?: ImageSizes }) {
  const { state } = useStore()
  const sizes = computed(() => props.customImageSizes ?? defaultThumbnailSizes)
  const isOneColumn = computed(() => state.category.view.selectedNumberOfCards === 1)

  const thumbnailWidth = computed(() => sizes.value.width.default)
  const thumbnailHeight = computed(() => sizes.value.height.default)
  // One card in a row outranks custom sizes: a custom 250 by 400 becomes 420 by 666 on phones. The
  // height below follows the same condition, and both must switch together to keep the picture's
  // proportions.
  const thumbnailWidthMobile = computed(() =>
    isOneColumn.value ? defaultThumbnailSizes.width.oneColumnMobile : sizes.value.width.mobile,
  )
  const thumbnailHeightMobile = computed(() =>
    isOneColumn.value ? defaultThumbnailSizes.height.oneColumnMobile : sizes.value.height.mobile,
  )
  const thumbnailPicture = computed<PictureSource>(() => {
    // Without an image the path is just "/catalog/product", so the result is still an address and
    // never undefined.
    const path = `/catalog/product${props.product.image ?? ''}`
    return {
      src: getResizedImageUrl(path, thumbnailWidth.value, thumbnailHeight.value),
      mobile: getResizedImageUrl(path, thumbnailWidthMobile.value, thumbnailHeightMobile.value),
    }
  })
  return { thumbnailWidth, thumbnailHeight, thumbnailWidthMobile, thumbnailHeightMobile, thumbnailPicture }
}

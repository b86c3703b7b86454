import { getStore } from '@/core/application'
import type { AnyTileProduct } from './tileFields'

export type GalleryItem = { type: 'image'; image: string } | { type: 'videofile'; videofile: string }

/** Without a path the placeholder shows, and nothing is asked for. */
const toItem = (image?: string): GalleryItem => ({ type: 'image', image: image ? `/catalog/product${image}` : '' })

const getMediaGalleryItems = (product?: AnyTileProduct): GalleryItem[] =>
  product?.media_gallery?.map(({ image }) => toItem(image)) ?? []

const getMainImageItem = (product: AnyTileProduct): GalleryItem => toItem(product.image)

/** The product's pictures; at least one. */
export function getProductGallery(product: AnyTileProduct): GalleryItem[] {
  const items = getMediaGalleryItems(product)
  return items.length ? items : [getMainImageItem(product)]
}

/** The product's video, where the shop shows videos and the gallery doesn't hold it already. */
export function getVideoGalleryEntry(product: AnyTileProduct): GalleryItem | null {
  const { video, videofile_actions, media_gallery } = product
  if (!getStore().getters['client-device/isRenderVideoOnSite'] || !video || videofile_actions !== 'ready') return null
  if (!media_gallery?.length || media_gallery.some(({ videofile }) => videofile === 'videofile')) return null
  return { type: 'videofile', videofile: `/media/${video}` }
}

import { getResizedImageUrl } from './getResizedImageUrl'

/** `getResizedImageUrl` for a product's picture, which its record names by the path below "/catalog/product". */
export const getProductImageUrl = (image: string | null | undefined, width: number, height: number) =>
  getResizedImageUrl(image && `/catalog/product${image}`, width, height)

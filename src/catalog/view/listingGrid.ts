import type { ListingBannerPlacement } from '@/data/records/category'
import type { Banner } from '@/data/records/content'

export const columnClasses: Record<number, string> = {
  1: 'one-column',
  2: 'two-column',
  3: 'three-column',
  4: 'four-column',
}

const size = (imageWidth: number, imageHeight: number) => ({ imageWidth, imageHeight })
/** What the picture server is asked for, by device and cards in a row. */
const listingTileImageSizes: Record<'phone' | 'desktop', Record<number, ReturnType<typeof size>>> = {
  phone: { 1: size(748, 1122), 2: size(366, 549) },
  desktop: { 3: size(446, 669), 4: size(330, 495) },
}
export const getTileImageSize = (isMobile: boolean, columns: number) =>
  listingTileImageSizes[isMobile ? 'phone' : 'desktop'][columns] ?? size(446, 669)

interface BannerPlaces {
  placements: ListingBannerPlacement[]
  /** The loaded ones, by `banner_id`. */
  banners: Record<string, Banner>
  isMobile: boolean
  currentPageIndex: number
  /** For rows of different shapes: the index of the row's first product. */
  getPlaceOfRow?: (row: number) => number | undefined
}

/**
 * Banners by the index of the product that they stand in front of. Phones show all pages as one list, so there all
 * banners count.
 */
export function placeBanners({ placements, banners, isMobile, currentPageIndex, getPlaceOfRow }: BannerPlaces) {
  const here = isMobile ? placements : placements.filter(({ pages }) => pages.includes(currentPageIndex))
  const placeOf = (at: ListingBannerPlacement) =>
    getPlaceOfRow
      ? getPlaceOfRow(isMobile ? at.mobile_row : at.desktop_row)
      : isMobile
        ? at.mobile_index
        : at.desktop_index
  const places = here.map(at => [placeOf(at), banners[at.banner_id]] as const)
  return Object.fromEntries(places.filter(([place, banner]) => banner && place !== undefined)) as Record<number, Banner>
}

/** A banner is two columns wide. At the end of a row it moves to the left, so that it has room. */
export function getBannerColumns(position: number, columns: number) {
  const width = columns === 1 ? 1 : 2
  const start = Math.min((position % columns) + 1, columns + 1 - width)
  return `${start} / ${start + width}`
}

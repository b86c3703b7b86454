import type { Product, ProductSize } from '@/data/records/product'

/** What a size tile shows. */
export interface TileSize {
  label: string
  /** Pieces left. */
  qty?: number
  /** The text about the stock, if the shop has one for this size. */
  availability?: string
}

export const prepareProductSizesForTile = ({ labelSize, qty, socialProffStockLabel }: ProductSize): TileSize => ({
  label: labelSize,
  qty,
  availability: socialProffStockLabel,
})

interface Measurement {
  title: string
  description: string
}

/** "Длина:70,Рукав:60" */
export const parseMeasurements = (measurement = ''): Measurement[] =>
  measurement
    .split(',')
    .map(entry => entry.split(':').map(text => text.trim()))
    .flatMap(([title, description = '']) => (title ? [{ title, description }] : []))

/** Categories of products that have no size table. */
const sizeTableHiddenCategoryIds = new Set([
  56, 57, 76, 83, 95, 96, 107, 160, 237, 265, 351, 353, 397, 398, 430, 447, 448, 560, 1239, 1240, 1242, 1245, 1246,
  1247, 1249, 1250, 1251, 1260, 1261, 1262, 1263, 1292, 1293, 1380, 2023, 2268, 2306,
])
export const showSizeByCategory = ({ category_id }: Pick<Product, 'category_id'>) =>
  !sizeTableHiddenCategoryIds.has(category_id ?? 0)

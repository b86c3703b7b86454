import type { SizeStockEntry } from '@/data/records/product'
import type { ShoppingCenter } from '@/data/records/shoppingCenter'

const onlyOfflineStore = 9

/** The shops that have this size on their own shelves. */
export function getShopsOfSize(shops: ShoppingCenter[], stock: SizeStockEntry[], sizeId?: number) {
  const codes = stock
    .filter(({ channel_id, sizes }) => channel_id === onlyOfflineStore && sizes.includes(sizeId!))
    .flatMap(({ source_code }) => source_code)
  return shops.filter(({ source_code }) => source_code !== 'warehouse' && codes.includes(source_code))
}

/** The shops in which any word of the text is found; without a word, all of them. */
export function searchShops(shops: ShoppingCenter[], text: string) {
  const words = text.toLowerCase().split(/\s+/).filter(Boolean)
  if (!words.length) return shops
  const says = ({ name, station, address }: ShoppingCenter, word: string) =>
    [name, station, address].some(line => line?.toLowerCase().includes(word))
  return [...new Set(words.flatMap(word => shops.filter(shop => says(shop, word))))]
}

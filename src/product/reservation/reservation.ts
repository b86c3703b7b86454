import { localDate } from '@/core/date'
import { customerAttribute } from '@/data/customerAttribute'
import type { Customer } from '@/data/records/customer'
import type { Product, ProductSize } from '@/data/records/product'
import type { ShoppingCenter } from '@/data/records/shoppingCenter'

/** A shop of the city, with the product's sizes that can be booked there. */
export type ReservationShop = ShoppingCenter & { sizes: ProductSize[] }

const isSize = ({ valueSize }: ProductSize, sizeId?: number) => valueSize === sizeId

export const getReservableSizes = (sizes: ProductSize[]) =>
  sizes.filter(({ shopSourceCodesForReservation }) => shopSourceCodesForReservation.length)

/**
 * Where the chosen size can be booked. If no shop of the city has it: the shops with other sizes. If it can't be booked
 * anywhere: none.
 */
export function getReservationShops(shops: ShoppingCenter[], sizes: ProductSize[], sizeId?: number): ReservationShop[] {
  const reservable = getReservableSizes(sizes)
  if (!reservable.some(size => isSize(size, sizeId))) return []
  const addresses = shops
    .map(shop => ({
      ...shop,
      sizes: reservable.filter(size => size.shopSourceCodesForReservation.includes(shop.source_code)),
    }))
    .filter(({ sizes }) => sizes.length)
  const withSize = addresses.filter(({ sizes }) => sizes.some(size => isSize(size, sizeId)))
  return withSize.length ? withSize : addresses
}

/** The length of a whole number: "+7 (900) 123-45-67". */
const phoneLength = 18

/** Where the shop sends its SMS: to a number that the customer has given before, else to the one typed here. */
export function getReservationPhone(customer: Customer | null, typed: string): string {
  if (!customer) return ''
  const saved = customer.addresses.find(({ telephone }) => telephone)?.telephone || customerAttribute(customer, 'phone')
  return String(saved || '') || (typed.length >= phoneLength ? typed : '')
}

/** What the trackers are told of the reserved product. */
export const getReservedProductData = (product: Product) => ({
  name: product.name,
  id: product.product_idfmc,
  price: product.price_rule,
  brand: product.manufacturer,
  category: product.category.find(({ category_id }) => category_id === product.category_id)?.name ?? '',
  variant: product.product_size,
  quantity: 1,
  coupon: '',
})

/** Dates in the server's texts look like "с 2024-01-15". */
export const withReadableDate = (text: string) =>
  text.replace(/\d{4}-\d\d-\d\d/, found => (Number.isNaN(Date.parse(found)) ? found : localDate(found)))

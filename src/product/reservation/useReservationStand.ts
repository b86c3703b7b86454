import { type InjectionKey, inject, provide, reactive } from 'vue'
import type { ShoppingCenter } from '@/data/records/shoppingCenter'

interface ReservationStand {
  isOpen: boolean
  isBooked: boolean
  /** The one chosen last: the reservation opens again with it. */
  shop: ShoppingCenter | null
}
const begin = (): ReservationStand => reactive({ isOpen: false, isBooked: false, shop: null })
const standKey: InjectionKey<ReservationStand> = Symbol('reservation')

/** How far the customer is with a reservation. */
export const useReservationStand = () => inject(standKey, begin, true)
/** For the page: a phone that is turned gets the blocks inside anew, and the reservation goes on. */
export const keepReservationStand = () => provide(standKey, begin())

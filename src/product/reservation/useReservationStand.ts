import { type InjectionKey, inject, provide, reactive } from 'vue'
import type { ShoppingCenter } from '@/data/records/shoppingCenter'

interface ReservationStand {
  isOpen: boolean
  isBooked: boolean
  /** The shop chosen last: the reservation opens with it again. */
  shop: ShoppingCenter | null
}
const begin = (): ReservationStand => reactive({ isOpen: false, isBooked: false, shop: null })
const standKey: InjectionKey<ReservationStand> = Symbol('reservation')

/** How far the customer is with a reservation. */
export const useReservationStand = () => inject(standKey, begin, true)
/** For the page: when a phone is turned, the blocks inside are made anew, and the reservation goes on. */
export const keepReservationStand = () => provide(standKey, begin())

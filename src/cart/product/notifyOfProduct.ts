import { notify } from '@/data/notify'

const unknownReason = 'Ошибка добавления/изменения продукта. Попробуйте позже'

/** Tells the customer how an action in the cart's product dialog went. */
export const notifyOfProduct = (type: 'success' | 'error', contextInfo: string, info = unknownReason) =>
  notify(type, info || unknownReason, `Корзина :: Модальное окно продукта :: ${contextInfo}`)

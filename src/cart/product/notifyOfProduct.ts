import { notify } from '@/data/notify'

const unknownReason = 'Ошибка добавления/изменения продукта. Попробуйте позже'

/** Says how it went in the cart's product dialog. */
export const notifyOfProduct = (type: 'success' | 'error', contextInfo: string, info = unknownReason) =>
  notify(type, info || unknownReason, `Корзина :: Модальное окно продукта :: ${contextInfo}`)

import './texts'
import { formatPrice } from '@/core/formatPrice'
import { i18n } from '@/core/i18n'
import type { CartData, CartItemData, CartMessage } from '@/data/records/cart'

type Limits = Pick<CartData, 'cart_messages' | 'min_amount' | 'max_amount' | 'qty_limit'>
type Line = Pick<CartItemData, 'item_id' | 'product_id' | 'qty' | 'error'>

/** Says why the chosen lines can't become one order, or what to mind. `key` is the message's code. */
export interface LimitNotice {
  key: string
  text: string
}

export const countPieces = (lines: Pick<CartItemData, 'qty'>[]) => lines.reduce((sum, { qty }) => sum + qty, 0)

/** Whether there are more pieces than one order may have. */
export const isTooMany = (lines: Pick<CartItemData, 'qty'>[], limit: number) => limit > 0 && countPieces(lines) > limit

/** The number of pieces of each size; a size can be in several lines. */
export function piecesBySize(lines: Pick<CartItemData, 'product_id' | 'qty'>[]) {
  const pieces = new Map<number, number>()
  for (const { product_id, qty } of lines) pieces.set(product_id, (pieces.get(product_id) ?? 0) + qty)
  return pieces
}

export function hasSamePieces(lines: CartItemData[], otherLines: CartItemData[]) {
  const [pieces, others] = [piecesBySize(lines), piecesBySize(otherLines)]
  return pieces.size === others.size && [...pieces].every(([id, qty]) => others.get(id) === qty)
}

export const findMessage = (messages: CartMessage[], code: string) =>
  messages.find(message => message.code === code)?.message ?? ''

/** "%1" in a message is replaced by the value; without it, the value follows the message. */
function limitText(message: string, value = 0, isMoney = false) {
  if (!value) return message
  const shown = isMoney ? `${formatPrice(value, { addCurrency: false })} ${i18n.tc('rubles', value)}` : String(value)
  return (message.includes('%1') ? message : `${message} %1`).replace('%1', () => shown)
}

/**
 * The server sends a message for each limit that applies; without a message, the limit is off. The chosen sum has to be
 * above the minimum.
 */
export function checkLimits(cart: Limits, chosen: { total: number; qty: number }) {
  const { min_amount, max_amount, qty_limit } = cart
  const { total, qty } = chosen
  const notice = (isBroken: boolean, key: string, value: number, isMoney: boolean): LimitNotice[] => {
    const message = findMessage(cart.cart_messages, key)
    return isBroken && message ? [{ key, text: limitText(message, value, isMoney) }] : []
  }
  return {
    monocartErrors: [
      ...notice(qty > 0 && min_amount > 0 && total <= min_amount, 'min_amount_error', min_amount, true),
      ...notice(qty_limit > 0 && qty > qty_limit, 'qty_limit_error', qty_limit, false),
    ],
    monocartWarnings: notice(qty > 0 && max_amount > 0 && total >= max_amount, 'max_amount_error', max_amount, true),
  }
}

/** "%1" becomes the number of pieces, "%2" the word for whether they can be ordered. */
export function infoLineText(message: string, pieces: number, isNotAvailable = false) {
  if (!pieces) return message
  return message
    .replace('%1', () => i18n.tc('product', pieces))
    .replace('%2', () => i18n.tc(isNotAvailable ? 'unavailable' : 'available', pieces))
}

/**
 * The lines that are ticked after the cart has changed from `before` to `after`. Lines keep their state as long as they
 * can be ordered. New products are ticked, too, unless the ticked pieces would then be too many for one order.
 */
export function keepTicks(before: Line[], ticked: number[], after: Line[], qtyLimit: number): number[] {
  const orderable = after.filter(({ error }) => !error)
  /** After a sign-in, a size is in another line; if it comes from two warehouses, in two. */
  const formerLines = ({ item_id, product_id }: Line) => {
    const line = before.find(other => other.item_id === item_id)
    return line ? [line] : before.filter(other => other.product_id === product_id)
  }
  const kept: Line[] = []
  const added: Line[] = []
  for (const line of orderable) {
    const former = formerLines(line)
    if (!former.length) added.push(line)
    else if (former.every(({ item_id }) => ticked.includes(item_id))) kept.push(line)
  }
  const all = [...kept, ...added]
  return (isTooMany(all, qtyLimit) ? kept : all).map(({ item_id }) => item_id)
}

/**
 * The lines that are ticked after a size has replaced another line: the new one is ticked if `isWanted`, or if the size
 * was in the cart and ticked before.
 */
export function tickInPlace(before: Line[], ticked: number[], after: Line[], productId: number, isWanted: boolean) {
  const ids = after.filter(line => line.product_id === productId && !line.error).map(({ item_id }) => item_id)
  if (isWanted) return [...new Set([...ticked, ...ids])]
  return ticked.filter(id => !ids.includes(id) || before.some(({ item_id }) => item_id === id))
}

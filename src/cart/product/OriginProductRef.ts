/** What the cart's product dialog opens with. */
export interface OriginProductRef {
  url_key: string
  /** The label of its size; without one, the dialog chooses the first that can be bought. */
  size?: string
  /** The line of the cart that the dialog was opened for, and the id of that line's size. */
  item_id?: number
  id?: number | string
}

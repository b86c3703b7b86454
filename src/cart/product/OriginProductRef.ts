/** What the cart's product dialog opens with. */
export interface OriginProductRef {
  url_key: string
  /** The label of its size; without one, the dialog chooses the first that can be bought. */
  size?: string
  /** The cart line that it stands for, and the id of its size. */
  item_id?: number
  id?: number | string
}

/** A promotion of a city. */
export interface PromoAction {
  id: number
  title: string
  /** The end of its page's address. */
  url_key: string
  /** A path on the picture server. */
  additional_picture: string
  /** Its last day, if it has one. */
  active_to?: string | null
}

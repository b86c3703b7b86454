/** A city that the shop serves. */
export interface City {
  entity_id: number
  title: string
  /** First path segment of the city's pages; null for the default city. */
  prefix_url: string | null
  latitude: number
  longitude: number
  /** The name as the customer asked for it, shown in preference to the title. */
  requested_city?: string
  /** The name with its preposition, as texts need it: "в Москве". */
  case_word?: string
  /** The same without the preposition: "Москве". */
  city_client_private?: string
  district_id?: number
}

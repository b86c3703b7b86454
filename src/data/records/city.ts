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
  /** The name in the same case without the preposition. */
  city_client_private?: string
  district_id?: number
}

export interface Coordinates {
  lat: number
  lon: number
}

/** What the address service suggests for a typed text. */
export interface AddressSuggestion {
  value: string
  unrestricted_value: string
  data?: AddressDetails
}

export interface AddressDetails {
  city?: string | null
  city_with_type?: string | null
  city_district?: string | null
  settlement?: string | null
  settlement_with_type?: string | null
  region_with_type?: string | null
  street?: string | null
  street_with_type?: string | null
  house_type?: string | null
  house?: string | null
  block_type?: string | null
  block?: string | null
  flat_type?: string | null
  flat?: string | null
  /** How precise the suggestion is, a whole number as text: up to 4 is a city or larger. */
  fias_level?: string
  geo_lat?: string | null
  geo_lon?: string | null
}

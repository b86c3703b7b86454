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

/**
 * Lists the brands with their countries and price factors; attributes.ts makes the options of
 * "manufacturer" and "country_trademark" from them.
 */
export interface Brand {
  /** The value of its option: see attributes.ts. */
  value: string
  name: string
  url_key: string
  /**
   * Spell a country alike for all its brands, as each spelling becomes an option of its own.
   * Options are numbered by first appearance: "Россия" 4501, "Италия" 4502.
   */
  country: string
  /** The prices of its products are multiplied by this. */
  factor: number
}

const brand = (value: string, name: string, url_key: string, country: string, factor: number) => ({
  value,
  name,
  url_key,
  country,
  factor,
})

export const brands: Brand[] = [
  brand('3001', 'Velmora', 'velmora', 'Россия', 1),
  brand('3002', 'Velmora Studio', 'velmora-studio', 'Россия', 1.25),
  brand('3003', 'Arvenna', 'arvenna', 'Италия', 1.6),
  brand('3004', 'Nordhalm', 'nordhalm', 'Швеция', 1.35),
  brand('3005', 'Tolmira', 'tolmira', 'Россия', 0.8),
  brand('3006', 'Brevanto', 'brevanto', 'Италия', 1.9),
  brand('3007', 'Sennoa', 'sennoa', 'Португалия', 1.15),
  brand('3008', 'Hallen & Roe', 'hallen-roe', 'Великобритания', 1.7),
  brand('3009', 'Kestrava', 'kestrava', 'Турция', 0.9),
  brand('3010', 'Lumi Pilvi', 'lumi-pilvi', 'Финляндия', 1.1),
]

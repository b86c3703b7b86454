/**
 * Builds a blank address record from two lists of names, one filled with empty strings and one
 * with null. Each list is trimmed before it is split at whitespace, since the leading line break
 * would otherwise yield a field without a name: ' a b ' with null gives { a: null, b: null }. The
 * request for delivery terms spreads the known details over this record, so a name dropped here is
 * missing there whenever the details lack it.
 */
const fields = (names: string, value: '' | null) =>
  Object.fromEntries(
    names
      .trim()
      .split(/\s+/)
      .map(name => [name, value]),
  )

/** The record of a place as the address search writes it, where nothing is known: the server reads all of its fields. */
export const emptyPlace = {
  is_correct: 0,
  ...fields(
    `
  postal_code country country_iso_code federal_district region_fias_id region_kladr_id region_iso_code
  region_with_type region_type region_type_full region city_fias_id city_kladr_id city_with_type city_type
  city_type_full city city_area city_district_with_type city_district_type city_district_type_full city_district
  street_fias_id street_kladr_id street_with_type street_type street_type_full street house_type house_type_full
  house flat_type flat_type_full flat fias_id fias_code fias_level fias_actuality_state kladr_id geoname_id
  capital_marker okato oktmo tax_office tax_office_legal geo_lat geo_lon qc_geo
    `,
    '',
  ),
  ...fields(
    `
  city_district_fias_id city_district_kladr_id settlement_fias_id settlement_kladr_id settlement_with_type
  settlement_type settlement_type_full settlement house_fias_id house_kladr_id block_type block_type_full block
  flat_area square_meter_price flat_price postal_box beltway_hit beltway_distance metro qc_complete qc_house
  history_values unparsed_parts source qc
    `,
    null,
  ),
}

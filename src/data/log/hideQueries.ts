/** A copy of a record without its addresses' queries: one may hold a token or a hash that signs somebody in. */
export const hideQueries = <Record>(record: Record): Record =>
  JSON.parse(
    JSON.stringify(record, (_, value) =>
      typeof value === 'string' ? value.replace(/\/[^\s"']*/g, address => address.split('?')[0]!) : value,
    ),
  )

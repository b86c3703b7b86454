/** Reads a record by a key that comes from an address: `record['constructor']` would find something in any object. */
export const ownValue = <Value>(record: Record<string, Value>, key: string | number): Value | undefined =>
  Object.hasOwn(record, key) ? record[key] : undefined

/** For records whose keys come from addresses: "constructor" is in every object, and means nothing here. */
export const ownValue = <Value>(record: Record<string, Value>, key: string | number): Value | undefined =>
  Object.hasOwn(record, key) ? record[key] : undefined

/** A copy with only these fields. */
export function pick<Whole extends object, Field extends keyof Whole>(whole: Whole, fields: readonly Field[]) {
  const part = {} as Pick<Whole, Field>
  for (const field of fields) if (field in whole) part[field] = whole[field]
  return part
}

/** A record as the storefront sends it: nothing in it counts before it is settled. */
export type Sent<Settled> = { readonly [Field in keyof Settled]?: unknown } | null | undefined

/** By field: what makes of the sent value, and of the record around it, the one that the app relies on. */
type Fields<Settled> = {
  // biome-ignore lint/suspicious/noExplicitAny: whatever the storefront sends
  [Field in keyof Settled]?: (value: any, sent: any) => Settled[Field]
}

/** Makes the function that settles one kind of record. Fields that aren't named stay as they come; `null` is none. */
export const settler =
  <Settled extends object>(fields: Fields<Settled>) =>
  (sent: Sent<Settled>): Settled => {
    const settled: Record<string, unknown> = { ...sent }
    for (const field in settled) if (settled[field] === null && !(field in fields)) delete settled[field]
    for (const field in fields) {
      const value = fields[field]!(settled[field], sent ?? {})
      if (value === undefined) delete settled[field]
      else settled[field] = value
    }
    return settled as Settled
  }

import { withoutReferences } from './plainText'

/** A record as the storefront sends it: its fields may be of any type until they are brought into one form. */
export type Sent<Settled> = { readonly [Field in keyof Settled]?: unknown } | null | undefined

/** Makes the value that the app relies on, from the one that was sent and the record around it. */
// biome-ignore lint/suspicious/noExplicitAny: whatever the storefront sends
type Settle<Value> = (value: any, sent: any) => Value

/** The fields that storefronts write in several ways: a list may be `null`, a number or a flag a text. */
type UnsureFields<Settled> = {
  [Field in keyof Settled]-?: NonNullable<Settled[Field]> extends number | boolean | readonly unknown[] ? Field : never
}[keyof Settled]

/** By field. A table that leaves out a number, a flag or a list doesn't compile; other fields may be named, too. */
type Fields<Settled> = { [Field in keyof Settled]?: Settle<Settled[Field]> } & {
  [Field in UnsureFields<Settled>]: Settle<Settled[Field]>
}

/**
 * Makes the function that brings one kind of record into one form. All other fields stay, unless they are `null`; in their
 * texts `&quot;` becomes `"`.
 */
export const settler =
  <Settled extends object>(fields: Fields<Settled>) =>
  (sent: Sent<Settled>): Settled => {
    const settled: Record<string, unknown> = { ...sent }
    for (const field in settled) {
      if (field in fields) continue
      if (settled[field] === null) delete settled[field]
      else settled[field] = withoutReferences(settled[field])
    }
    for (const [field, settle] of Object.entries<Settle<unknown>>(fields)) {
      const value = settle(settled[field], sent ?? {})
      if (value === undefined) delete settled[field]
      else settled[field] = value
    }
    return settled as Settled
  }

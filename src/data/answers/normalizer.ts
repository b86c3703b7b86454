import { withoutReferences } from './plainText'

/** A record as the storefront sends it: its fields may be of any type until they are brought into one form. */
export type Sent<Normalized> = { readonly [Field in keyof Normalized]?: unknown } | null | undefined

/** Makes the value that the app relies on, from the one that was sent and the record around it. */
// biome-ignore lint/suspicious/noExplicitAny: whatever the storefront sends
type Normalize<Value> = (value: any, sent: any) => Value

/** The fields that storefronts write in several ways: a list may be `null`, a number or a flag a text. */
type UnsureFields<Normalized> = {
  [Field in keyof Normalized]-?: NonNullable<Normalized[Field]> extends number | boolean | readonly unknown[]
    ? Field
    : never
}[keyof Normalized]

/** By field. A table that leaves out a number, a flag or a list doesn't compile; other fields may be named, too. */
type Fields<Normalized> = { [Field in keyof Normalized]?: Normalize<Normalized[Field]> } & {
  [Field in UnsureFields<Normalized>]: Normalize<Normalized[Field]>
}

/**
 * Makes the function that brings one kind of record into one form. All other fields stay, unless they are `null`; in their
 * texts `&quot;` becomes `"`.
 */
export const normalizer =
  <Normalized extends object>(fields: Fields<Normalized>) =>
  (sent: Sent<Normalized>): Normalized => {
    const normalized: Record<string, unknown> = { ...sent }
    for (const field in normalized) {
      if (field in fields) continue
      if (normalized[field] === null) delete normalized[field]
      else normalized[field] = withoutReferences(normalized[field])
    }
    for (const [field, normalize] of Object.entries<Normalize<unknown>>(fields)) {
      const value = normalize(normalized[field], sent ?? {})
      if (value === undefined) delete normalized[field]
      else normalized[field] = value
    }
    return normalized as Normalized
  }

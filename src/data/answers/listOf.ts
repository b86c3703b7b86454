import { withoutReferences } from './plainText'

/** A list as the storefront may send it: it has `null` for an empty one, and the record itself for a list of one. */
export type SentList<Entry> = readonly Entry[] | Entry | null | undefined

const entriesOf = <Entry>(sent: SentList<Entry>): Entry[] =>
  sent == null || (sent as unknown) === '' ? [] : Array.isArray(sent) ? sent : [sent as Entry]

export const listOf = <Entry>(sent: SentList<Entry>): Entry[] => withoutReferences(entriesOf(sent))

/** The same for a list whose entries have to be brought into one form, too. */
export const listWith =
  <Entry, Normalized>(normalize: (entry: Entry) => Normalized) =>
  (sent: SentList<Entry>): Normalized[] =>
    entriesOf(sent).map(entry => normalize(entry))

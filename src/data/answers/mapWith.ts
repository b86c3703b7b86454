/** For a record of entries by key, which all have to be brought into one form. An empty one may come as an empty list. */
export const mapWith =
  <Settled>(settle: (entry: never) => Settled) =>
  (sent: object | null | undefined): Record<string, Settled> =>
    Object.fromEntries(Object.entries(sent ?? {}).map(([key, entry]) => [key, settle(entry as never)]))

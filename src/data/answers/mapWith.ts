/** For a record by keys whose entries are settled, too. An empty one may come as an empty list. */
export const mapWith =
  <Settled>(settle: (entry: never) => Settled) =>
  (sent: object | null | undefined): Record<string, Settled> =>
    Object.fromEntries(Object.entries(sent ?? {}).map(([key, entry]) => [key, settle(entry as never)]))

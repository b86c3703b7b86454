/** For a record of entries by key, which all have to be brought into one form. An empty one may come as an empty list. */
export const mapWith =
  <Normalized>(normalize: (entry: never) => Normalized) =>
  (sent: object | null | undefined): Record<string, Normalized> =>
    Object.fromEntries(Object.entries(sent ?? {}).map(([key, entry]) => [key, normalize(entry as never)]))

/** The sections that a page's markup names, `data-name="delivery"`: all are closed at first. */
export const collapseMapFromDataNames = (html: string): Record<string, boolean> =>
  Object.fromEntries(Array.from(html.matchAll(/data-name="(.*?)"/g), ([, name]) => [name, false]))

/** A style with which a frame keeps its proportions, if its editor has given width and height in pixels. */
export function keepProportions({ width, height, style }: Record<string, unknown>): string | undefined {
  const own = String(style ?? '')
  const pixels = (name: string, attribute: unknown) =>
    Number(/^(\d+)(px)?$/.exec(new RegExp(`(?:^|;)${name}: ?([^;]+)`).exec(own)?.[1] ?? String(attribute))?.[1])
  const [wide, high] = [pixels('width', width), pixels('height', height)]
  if (!wide || !high || own.includes('aspect-ratio')) return own || undefined
  return [...own.split(';').filter(part => part && !part.startsWith('height')), `aspect-ratio:${wide}/${high}`].join(
    ';',
  )
}

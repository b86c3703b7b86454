/**
 * Mixes two six-digit hex colours channel by channel and weighs the channels of one into a
 * brightness, in which pure green, "#00ff00", counts for 0.59.
 */
type Rgb = number[]
const read = (hex: string): Rgb => [1, 3, 5].map(at => Number.parseInt(hex.slice(at, at + 2), 16))
const write = (rgb: Rgb) => '#' + rgb.map(part => Math.round(part).toString(16).padStart(2, '0')).join('')

export const mix = (first: string, second: string, share: number) => {
  const [from, to] = [read(first), read(second)]
  return write(from.map((part, index) => part + (to[index] - part) * share))
}
/** From 0, black, to 1, white. */
export const brightness = (hex: string) => {
  const [red, green, blue] = read(hex)
  return (0.3 * red + 0.59 * green + 0.11 * blue) / 255
}

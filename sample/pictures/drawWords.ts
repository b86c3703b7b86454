import { readFileSync } from 'node:fs'
import { createRequire } from 'node:module'

interface Settings {
  /** As a share of the letters' size. */
  letterSpacing?: number
}
interface Font {
  getPath(
    text: string,
    x: number,
    y: number,
    size: number,
    settings: Settings,
  ): { toPathData(decimals: number): string }
  getAdvanceWidth(text: string, size: number, settings: Settings): number
}

const require = createRequire(import.meta.url)
const files = {
  300: '300Light/Roboto_300Light',
  400: '400Regular/Roboto_400Regular',
  500: '500Medium/Roboto_500Medium',
}
const fonts = new Map<keyof typeof files, Font>()

function getFont(weight: keyof typeof files) {
  if (!fonts.has(weight)) {
    const file = readFileSync(require.resolve(`@expo-google-fonts/roboto/${files[weight]}.ttf`))
    fonts.set(weight, require('opentype.js').parse(new Uint8Array(file).buffer))
  }
  return fonts.get(weight)!
}

interface Style {
  x: number
  /** The line that the letters stand on. */
  y: number
  size: number
  /** Whether the words begin at `x` or have their middle there. */
  align?: 'start' | 'middle'
  weight?: keyof typeof files
  fill?: string
  /** Between the letters, as a share of their size. */
  spacing?: number
  /** Longer words are set smaller. */
  maxWidth?: number
}

/** Words in the shop's own font. Drawn as outlines, since a picture can't use the fonts of its page. */
export function drawWords(
  text: string,
  { x, y, size, align = 'middle', weight = 400, fill = '#1d1b1a', spacing = 0, maxWidth = Infinity }: Style,
) {
  const font = getFont(weight)
  const settings = { letterSpacing: spacing }
  const widthOf = (size: number) => font.getAdvanceWidth(text, size, settings) - spacing * size
  const fitting = Math.min(size, (size * maxWidth) / widthOf(size))
  const start = align === 'start' ? x : x - widthOf(fitting) / 2
  return `<path fill="${fill}" d="${font.getPath(text, start, y, fitting, settings).toPathData(1)}"/>`
}

import { drawWords } from './drawWords'

/** Small pictures with words: labels on products, names of brands. */
const mark = (width: number, height: number, ground: string, words: string) =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${width} ${height}">` +
  `<path d="M0 0h${width}v${height}H0z" ${ground}/>${words}</svg>`

export const drawLabel = (text: string) => {
  const width = Math.round(text.length * 8.2 + 16)
  const words = drawWords(text, { x: width / 2, y: 19, size: 15, maxWidth: width - 12 })
  return mark(width, 29, 'fill="#fff" fill-opacity=".92"', words)
}

/** The name of a brand. A long one takes two lines, so that the letters of all have one height. */
export function drawBrand(name: string) {
  const lines = name.length > 12 ? name.split(' ') : [name]
  const words = lines.map((line, index) => {
    const y = 45.5 + 32 * (index - (lines.length - 1) / 2)
    return drawWords(line.toUpperCase(), { x: 120, y, size: 27, weight: 300, spacing: 0.1 })
  })
  return mark(240, 72, 'fill="#fff"', words.join(''))
}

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

export const drawBrand = (name: string) =>
  mark(
    240,
    72,
    'fill="#fff"',
    drawWords(name.toUpperCase(), { x: 120, y: 48, size: 34, weight: 300, spacing: 0.12, maxWidth: 216 }),
  )

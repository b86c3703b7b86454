import { type ColorName, colors } from '../assortment/colors'
import { accessories } from './accessories'
import { bottoms } from './bottoms'
import { drawCloth } from './drawCloth'
import { dresses } from './dresses'
import { outerwear } from './outerwear'
import { shoes } from './shoes'
import { tops } from './tops'

export type View = 'front' | 'back' | 'detail'
const drawings = { ...accessories, ...bottoms, ...dresses, ...outerwear, ...shoes, ...tops }

/** Men's things are cut broader, children's broader and shorter. */
const builds: Record<string, string> = {
  men: ' transform="matrix(1.060 0 0 1 -9 0)"',
  children: ' transform="matrix(.94 0 0 .76 9 54)"',
}

/** A picture such as "/women/dress-aline/matte-plain-olive-front.svg". */
export function drawProduct(path: string, width: number, height: number) {
  const match = /(\w+)\/([\w-]+)\/(\w+)-(\w+)-(\w+)-(front|back|detail)\.svg$/.exec(path)
  const draw = match && drawings[match[2]]
  const color = match && colors[match[5] as ColorName]
  if (!draw || !color) return

  const [, , , finish, pattern, , view] = match
  const drawing = draw(view === 'back')
  const { definitions, cloth } = drawCloth(drawing, { color: color.hex, finish, pattern })
  const outlines = drawing.pieces.map((_, index) => `<use href="#a${index}"/>`).join('')
  const build = builds[match[1]] ?? ''
  const [x, y, size] = view === 'detail' ? drawing.detail : (drawing.frame ?? [0, 0, 300])
  // The sheet grows with the backdrop where a picture is broader or taller than it.
  const ratio = height / width
  const [sheetWidth, sheetHeight] = ratio > 1.5 ? [size, size * ratio] : [(size * 1.5) / ratio, size * 1.5]
  const left = x - (sheetWidth - size) / 2
  const top = y - (sheetHeight - size * 1.5) / 2
  const box = [left, top, sheetWidth, sheetHeight].map(Math.round).join(' ')
  return (
    `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="${box}">` +
    '<style>.f{fill:none;stroke-linecap:round;stroke-linejoin:round}</style><defs>' +
    definitions +
    '<linearGradient id="w" x2=".5" y2="1"><stop stop-color="#f0edea"/><stop offset="1" stop-color="#dedad5"/></linearGradient>' +
    '<filter id="b"><feGaussianBlur stdDeviation="2.400"/></filter>' +
    '<filter id="s" filterUnits="userSpaceOnUse" x="0" y="0" width="300" height="450"><feGaussianBlur stdDeviation="9"/></filter></defs>' +
    `<rect x="${Math.floor(left) - 1}" y="${Math.floor(top) - 1}" width="${Math.ceil(sheetWidth) + 2}" height="${Math.ceil(sheetHeight) + 2}" fill="url(#w)"/>` +
    `<g${build}>` +
    (drawing.ground
      ? `<path d="${drawing.ground}" class="f" stroke="#3b3029" stroke-width="13" opacity=".6" filter="url(#s)"/>`
      : `<g transform="translate(9 12)" fill="#4a3d33" opacity=".3" filter="url(#s)">${outlines}</g>`) +
    cloth +
    '</g>' +
    '</svg>'
  )
}

import { type ColorName, colors } from '../assortment/colors'
import { accessories } from './accessories'
import { bottoms } from './bottoms'
import { type Drawing, drawCloth } from './drawCloth'
import { grains } from './drawGrain'
import { dresses } from './dresses'
import { outerwear } from './outerwear'
import { shoes } from './shoes'
import { tops } from './tops'

const drawings: Record<string, (isBack: boolean) => Drawing> = {
  ...accessories,
  ...bottoms,
  ...dresses,
  ...outerwear,
  ...shoes,
  ...tops,
}

/** Men's things are cut broader, children's smaller and shorter. */
const builds: Record<string, string> = { men: '1.03 0 0 1 -4 0', children: '.94 0 0 .76 9 54' }

/** Behind products there is one flat ground, the app's `--picture-ground`: coloured walls are for scenes. */
export const studio: [light: string, dark: string] = ['#f1efec', '#f1efec']

export type Box = [left: number, top: number, width: number, height: number]

interface Garment {
  /** The garment with its shadow, on a sheet of 300 by 450 without a backdrop. */
  svg: string
  /** The part of the sheet that the picture shows; its height is one and a half times its width. */
  frame: Box
}

function frameOf({ detail, frame = [0, 0, 300] }: Drawing, view: string) {
  if (view === 'detail') return detail
  if (view !== 'cloth') return frame
  // So near that the cloth itself is seen.
  const [x, y, size] = detail
  return [x + size / 4, y + size * 0.375, size / 2]
}

/** Draws what the path of a picture names: "/women/dress-aline/matte-plain-olive-front.svg". */
export function drawGarment(path: string): Garment | undefined {
  const match = /(?:^|\/)(\w+)\/([\w-]+)\/(\w+)-(\w+)-(\w+)-(front|back|detail|cloth)\.svg$/.exec(path)
  const [, audience, kind, finish, pattern, color, view] = match ?? []
  if (!Object.hasOwn(drawings, kind ?? '') || !Object.hasOwn(colors, color) || !Object.hasOwn(grains, finish)) return

  const drawing = drawings[kind](view === 'back')
  const { definitions, cloth } = drawCloth(drawing, { color: colors[color as ColorName].hex, finish, pattern })
  const outlines = drawing.pieces.map((_, index) => `<use href="#a${index}"/>`).join('')
  // What stands on the floor, such as shoes, is mirrored to show its other side.
  const build = view === 'back' && drawing.ground ? '-1 0 0 1 310 0' : (builds[audience] ?? '1 0 0 1 0 0')
  const [x, y, size] = frameOf(drawing, view)
  return {
    svg:
      `<defs>${definitions}<filter id="b"><feGaussianBlur stdDeviation="2.4"/></filter>` +
      '<filter id="s" filterUnits="userSpaceOnUse" x="0" y="0" width="300" height="480"><feGaussianBlur stdDeviation="9"/></filter></defs>' +
      `<g transform="matrix(${build})">` +
      (drawing.ground
        ? `<path d="${drawing.ground}" class="f" stroke="#3b3029" stroke-width="13" opacity=".6" filter="url(#s)"/>`
        : `<g transform="translate(9 12)" fill="#4a3d33" opacity=".3" filter="url(#s)">${outlines}</g>`) +
      `<g filter="url(#n)">${cloth}</g></g>`,
    frame: [x, y, size, size * 1.5],
  }
}

export function drawProduct(path: string, width: number, height: number) {
  const garment = drawGarment(path)
  if (!garment) return
  // A picture with other proportions shows more of the backdrop.
  const [x, y, size, tall] = garment.frame
  const scale = Math.max(size / width, tall / height)
  const box = [x - (width * scale - size) / 2, y - (height * scale - tall) / 2, width * scale, height * scale]
  return drawSheet(width, height, box as Box, studio, garment.svg)
}

/** A picture in front of a softly lit wall. */
export function drawSheet(width: number, height: number, box: Box, [light, dark]: [string, string], content: string) {
  const [left, top, right, bottom] = [Math.floor(box[0]), Math.floor(box[1]), Math.ceil(box[2]), Math.ceil(box[3])]
  return (
    `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="${left} ${top} ${right} ${bottom}" preserveAspectRatio="xMidYMid slice">` +
    '<style>.f{fill:none;stroke-linecap:round;stroke-linejoin:round}</style>' +
    `<linearGradient id="w" x2=".5" y2="1"><stop stop-color="${light}"/><stop offset="1" stop-color="${dark}"/></linearGradient>` +
    `<rect x="${left}" y="${top}" width="${right}" height="${bottom}" fill="url(#w)"/>${content}</svg>`
  )
}

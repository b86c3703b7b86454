import { findProduct } from '../assortment/products'
import { type Box, drawGarment, drawSheet } from './drawProduct'

/**
 * Where each kind is worn, from the innermost outwards: left, top and width of its sheet on a picture of 400 by 600.
 */
const places: [kind: RegExp, left: number, top: number, width: number][] = [
  [/shoes/, 132, 451, 126],
  [/trousers|jeans/, 72, 190, 256],
  [/skirt/, 72, 196, 256],
  [/dress/, 42, -44, 316],
  [/tee|shirt|sweater/, 70, -38, 260],
  [/blazer|jacket/, 65, -43, 270],
  [/coat/, 55, -48, 290],
  [/bag/, 272, 240, 120],
]
/** Children's clothes are smaller: those for the upper body hang so much lower. */
const lower = 50
const walls: [light: string, dark: string][] = [
  ['#ebe7e1', '#cfc6bb'],
  ['#e4e7ea', '#c2c9d0'],
  ['#efe6e3', '#d8c4be'],
  ['#e8ebe6', '#c9d0c3'],
]

/** Draws products as they are worn together, given their pictures, on a sheet of 400 by 600. */
export function drawWorn(pictures: string[]) {
  const things = places.flatMap(([kind, left, top, size]) =>
    pictures
      .filter(picture => kind.test(picture.split('/').at(-2) ?? ''))
      .map(picture => {
        const isChilds = picture.includes('children/') && top < 0
        const place = `x="${left}" y="${isChilds ? top + lower : top}" width="${size}" height="${size * 1.5}"`
        return [place, drawGarment(picture)!.svg]
      }),
  )
  return things
    .map(
      ([place, svg], index) =>
        `<svg ${place} viewBox="0 0 300 450" overflow="visible">${svg.replace(/(id="|href="#|url\(#)/g, `$1g${index}`)}</svg>`,
    )
    .join('')
}

/** An outfit of products; their ids are the file's name: "/looks/20003-20017.svg". */
export function drawOutfit(name: string, width: number, height: number) {
  const drawn = drawWorn(name.split('-').map(id => findProduct(Number(id))?.record.image ?? ''))
  if (!drawn) return
  const scale = Math.max(400 / width, 600 / height)
  const box: Box = [200 - (width * scale) / 2, 300 - (height * scale) / 2, width * scale, height * scale]
  return drawSheet(width, height, box, walls[Number(name.split('-')[0]) % walls.length], drawn)
}

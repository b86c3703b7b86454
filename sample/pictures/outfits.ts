import { type Box, drawGarment, drawSheet } from './drawProduct'

/** Where a thing is worn: its sheet's left edge, top edge and width on a picture of 400 by 600. */
type Place = [left: number, top: number, width: number]
const places = {
  top: [70, -38, 260],
  tee: [70, 12, 260],
  outer: [65, -43, 270],
  coat: [55, -48, 290],
  dress: [50, -28, 300],
  trousers: [72, 190, 256],
  skirt: [72, 196, 256],
  shoes: [132, 451, 126],
  bag: [272, 240, 120],
} satisfies Record<string, Place>

interface Outfit {
  wall: [light: string, dark: string]
  /** From the innermost thing outwards. */
  worn: [keyof typeof places, string][]
}

/** Pictures of outfits, by their file's name. */
const outfits: Record<string, Outfit> = {
  'female-1': {
    wall: ['#ebe7e1', '#cfc6bb'],
    worn: [
      ['shoes', 'women/shoes-loafers/leather-plain-brown'],
      ['trousers', 'women/jeans-straight/denim-plain-denim'],
      ['top', 'women/sweater-roll/knit-plain-milk'],
      ['outer', 'women/blazer-single/matte-plain-sand'],
      ['bag', 'women/bag-tote/leather-plain-brown'],
    ],
  },
  'female-2': {
    wall: ['#efe6e3', '#d8c4be'],
    worn: [
      ['shoes', 'women/shoes-pumps/leather-plain-wine'],
      ['dress', 'women/dress-wrap/satin-plain-wine'],
      ['bag', 'women/bag-baguette/leather-plain-black'],
    ],
  },
  'female-3': {
    wall: ['#e8ebe6', '#c9d0c3'],
    worn: [
      ['shoes', 'women/shoes-chelsea/leather-plain-black'],
      ['trousers', 'women/trousers-wide/matte-plain-milk'],
      ['coat', 'women/coat-robe/wool-plain-olive'],
    ],
  },
  'male-1': {
    wall: ['#e4e7ea', '#c2c9d0'],
    worn: [
      ['shoes', 'men/shoes-chelsea/leather-plain-brown'],
      ['trousers', 'men/trousers-straight/matte-plain-graphite'],
      ['top', 'men/shirt-classic/matte-plain-white'],
      ['outer', 'men/blazer-single/matte-plain-navy'],
    ],
  },
  'male-2': {
    wall: ['#ece8df', '#cfc7b7'],
    worn: [
      ['shoes', 'men/shoes-sneakers/leather-plain-white'],
      ['trousers', 'men/jeans-straight/denim-plain-denim'],
      ['outer', 'men/jacket-bomber/wool-plain-olive'],
    ],
  },
  'children-1': {
    wall: ['#f3ead9', '#e0ceb0'],
    worn: [
      ['shoes', 'children/shoes-sneakers/leather-plain-white'],
      ['trousers', 'children/trousers-straight/matte-plain-navy'],
      ['tee', 'children/tee-crew/knit-stripe-mustard'],
    ],
  },
}

/** Things as they are worn together: "/looks/female-1.svg". */
export function drawOutfit(name: string, width: number, height: number) {
  if (!Object.hasOwn(outfits, name)) return
  const { wall, worn } = outfits[name]
  const things = worn.map(([kind, look], index) => {
    const { svg } = drawGarment(`${look}-front.svg`)!
    const [left, top, size] = places[kind]
    return `<svg x="${left}" y="${top}" width="${size}" height="${size * 1.5}" viewBox="0 0 300 450" overflow="visible">${svg.replace(/(id="|href="#|url\(#)/g, `$1g${index}`)}</svg>`
  })
  const scale = Math.max(400 / width, 600 / height)
  const box: Box = [200 - (width * scale) / 2, 300 - (height * scale) / 2, width * scale, height * scale]
  return drawSheet(width, height, box, wall, things.join(''))
}

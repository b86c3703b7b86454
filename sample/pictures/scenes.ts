/*
 * Composes banner pictures as SVG: garments side by side on a coloured wall, with a wordmark, a
 * word or room for text. drawScene finds a banner by name and picks a layout from its fields and
 * the picture's proportions. drawLooks places the garments, and the signed and titled layouts then
 * slip their words in before its closing tag. The tall layout goes round it and lets drawWorn
 * dress an outfit on a sheet of its own.
 */
import logo from '@/ui/kit/logo.svg?raw'
import { type Box, drawGarment, drawSheet, studio } from './drawProduct'
import { drawWords } from './drawWords'
import { drawWorn } from './outfits'

interface Scene {
  wall: [light: string, dark: string]
  /** Pictures of products that stand side by side; a narrow picture has room for the first ones only. */
  looks: string[]
  /** A word within the picture. */
  title?: string
  /** The outfit that a tall, narrow picture shows instead. */
  worn?: string[]
  /** With our wordmark below the products. */
  isSigned?: boolean
}

/**
 * Looks are listed without side or extension. Their folders matter, since drawWorn finds a
 * garment's place by the folder before the file: "women/coat-double/wool-plain-sand-front.svg" is
 * matched as "coat-double".
 */
const fronts = (...looks: string[]) => looks.map(look => `${look}-front.svg`)

const scene = (wall: Scene['wall'], ...looks: string[]): Scene => ({
  wall,
  looks: fronts(...looks),
})

/** Pictures of banners, by their file's name. */
const scenes: Record<string, Scene> = {
  'vesennie-palto': scene(
    ['#eee6da', '#d6c8b5'],
    'women/coat-trench/matte-plain-sand',
    'women/coat-robe/wool-plain-milk',
    'women/bag-tote/leather-plain-brown',
  ),
  'lyon-i-hlopok': scene(
    ['#e9ece6', '#cdd3c6'],
    'women/dress-shirt/matte-plain-white',
    'women/trousers-wide/matte-plain-olive',
    'women/shirt-band/matte-plain-milk',
  ),
  'muzhskoy-gorod': scene(
    ['#e3e6ea', '#c3c9d0'],
    'men/coat-single/wool-plain-graphite',
    'men/sweater-roll/knit-plain-milk',
    'men/trousers-straight/matte-plain-navy',
  ),
  vecher: scene(
    ['#4d433f', '#2e2725'],
    'women/dress-slip/satin-plain-green',
    'women/dress-wrap/satin-plain-wine',
    'women/blazer-double/matte-plain-milk',
  ),
  'detskiy-dvor': scene(
    ['#f3e8d8', '#e2cfb4'],
    'children/jacket-puffer/satin-plain-terracotta',
    'children/tee-crew/knit-stripe-navy',
    'children/dress-aline/matte-dots-blue',
  ),
  'shag-za-shagom': scene(
    ['#ece6e2', '#d2c6be'],
    'women/shoes-chelsea/leather-plain-black',
    'women/shoes-pumps/leather-plain-wine',
    'women/shoes-loafers/leather-plain-brown',
  ),
  'muzhskie-kurtki': scene(
    ['#e7e5de', '#c9c4b6'],
    'men/jacket-bomber/wool-plain-sand',
    'men/jeans-straight/denim-plain-denim',
    'men/jacket-puffer/satin-plain-navy',
  ),
  'svezhie-rubashki': scene(
    ['#e8edf1', '#c8d3dc'],
    'men/shirt-classic/matte-stripe-blue',
    'men/shirt-band/matte-plain-white',
    'men/trousers-straight/matte-plain-sand',
  ),
  'v-shkolu': scene(
    ['#e6ebf0', '#c6d1dc'],
    'children/dress-aline/matte-check-navy',
    'children/trousers-straight/matte-plain-graphite',
    'children/tee-crew/knit-plain-white',
  ),
  kedy: scene(
    ['#f3e9de', '#e0cbb4'],
    'children/shoes-sneakers/leather-plain-white',
    'children/shoes-sneakers/leather-plain-mustard',
    'children/shoes-sneakers/leather-plain-denim',
  ),
  'zhakety-i-dzhinsy': scene(
    ['#ebe7e1', '#cfc6bb'],
    'women/blazer-double/wool-plain-graphite',
    'women/jeans-wide/denim-plain-blue',
    'women/blazer-single/matte-plain-sand',
    'women/trousers-wide/matte-plain-milk',
  ),
  'vsya-semya': scene(
    ['#ece8e1', '#d3cabd'],
    'women/coat-robe/wool-plain-milk',
    'men/coat-single/wool-plain-graphite',
    'children/jacket-puffer/satin-plain-mustard',
    'women/dress-wrap/satin-plain-wine',
  ),
  velmora: {
    ...scene(
      ['#ece8e1', '#d3cabd'],
      'women/coat-robe/wool-plain-milk',
      'men/coat-single/wool-plain-graphite',
      'children/jacket-puffer/satin-plain-mustard',
    ),
    isSigned: true,
  },
  zhenshchinam: {
    ...scene(['#efe7e0', '#d9cabf'], 'women/dress-aline/matte-plain-terracotta', 'women/coat-double/wool-plain-sand'),
    title: 'Женщинам',
    worn: fronts(
      'women/coat-double/wool-plain-sand',
      'women/trousers-wide/matte-plain-milk',
      'women/shoes-pumps/leather-plain-wine',
    ),
  },
  muzhchinam: {
    ...scene(['#e4e6e6', '#c6cbcc'], 'men/blazer-single/matte-plain-navy', 'men/jacket-bomber/wool-plain-sand'),
    title: 'Мужчинам',
    worn: fronts(
      'men/blazer-single/matte-plain-navy',
      'men/trousers-straight/matte-plain-sand',
      'men/shoes-chelsea/leather-plain-brown',
    ),
  },
  detyam: {
    ...scene(
      ['#f1ead9', '#dfd0b2'],
      'children/jacket-puffer/satin-plain-olive',
      'children/dress-aline/matte-dots-powder',
    ),
    title: 'Детям',
    worn: fronts(
      'children/jacket-puffer/satin-plain-olive',
      'children/trousers-straight/matte-plain-graphite',
      'children/shoes-sneakers/leather-plain-white',
    ),
  },
}

/** A banner's picture. A very broad one keeps its right half free for text, unless `isFilled`. */
export function drawScene(name: string, width: number, height: number, isFilled = false) {
  // An own-property check, so that a name such as "constructor" gives nothing rather than a member
  // inherited from Object.
  if (!Object.hasOwn(scenes, name)) return
  const { wall, looks, title, worn, isSigned } = scenes[name]
  if (isSigned) return drawSigned(looks, width, height, wall)
  if (title && worn && width / height < 0.5) return drawUpright(title, worn, width, height, wall)
  if (title) return drawTitled(title, looks, width, height, wall, { size: 29, scale: 0.86, rise: 22 })
  return drawLooks(looks, width, height, wall, { share: width / height > 1.8 && !isFilled ? 0.54 : 1 })
}

function drawSigned(looks: string[], width: number, height: number, wall: Scene['wall']) {
  const room = (width / height) * 450
  // The mark grows from 193 to 340 wide, and 26.4 keeps its proportions (340 × 15 / 193). The
  // pattern must match the attributes in the logo's file exactly, or the mark keeps its own size
  // and place.
  const sign = logo.replace(/width="193" height="15"/, `x="${room / 2 - 170}" y="380" width="340" height="26.4"`)
  // Scaled by 0.86 and raised by 36, even the largest garment, 237 wide and 356 high, ends at
  // about 367, above the mark at 380.
  return drawLooks(looks, width, height, wall, { scale: 0.86, rise: 36 }).replace(/<\/svg>$/, end => sign + end)
}

/** A tall strip for phones. Its sides may be cut off, so the outfit keeps away from them. */
function drawUpright(title: string, worn: string[], width: number, height: number, wall: Scene['wall']) {
  // The box has the picture's own proportions. Below a ratio of 0.5 it is over 820 high, which
  // leaves a strip under the outfit's 600 for the word, 60 above the lower edge.
  const box: Box = [-5, -50, 410, (410 * height) / width]
  const words = drawWords(title, { x: 200, y: box[1] + box[3] - 60, size: 42, weight: 400, maxWidth: 240 })
  return drawSheet(width, height, box, wall, drawWorn(worn) + words)
}

/** Products with a word below them. */
export function drawTitled(
  title: string,
  looks: string[],
  width: number,
  height: number,
  wall: Scene['wall'] = studio,
  { size = 44, scale = 0.74, rise = 38 } = {},
) {
  const room = (width / height) * 450
  const words = drawWords(title, { x: room / 2, y: 422, size, weight: 300, maxWidth: room - 20 })
  // The words go in last, before the end tag, and so lie over the garments. A function as the
  // replacement keeps any "$" in them from being read as a pattern.
  return drawLooks(looks, width, height, wall, { scale, rise }).replace(/<\/svg>$/, end => words + end)
}

/** Products side by side, as many as fit into this share of the picture's width. */
export function drawLooks(
  looks: string[],
  width: number,
  height: number,
  wall: Scene['wall'] = studio,
  { share = 1, scale = 1, rise = 0 } = {},
) {
  const room = (width / height) * share
  // A product takes at least 0.46 of the picture's height in width, but the first is shown however
  // narrow the picture. At 1200 by 600 with a share of 0.54, room is 1.08 and two fit.
  const shown = looks.slice(0, Math.max(1, Math.floor(room / 0.46)))
  // Divided by the products shown, not by those that would fit, so a short list still spreads over
  // the whole share.
  const step = (room * 450) / shown.length
  const size = Math.min(276, step) * scale
  const figures = shown.map((look, index) => {
    const { svg, frame } = drawGarment(look)!
    // Centred in its column, and on the half height of 225 before it is raised: a width of 243
    // puts the first at x 0 and y 42.75, with a height of 364.5.
    const place = `x="${Math.round(step * (index + 0.5) - size / 2)}" y="${225 - size * 0.75 - rise}" width="${size}" height="${size * 1.5}" viewBox="${frame.join(' ')}"`
    // Several garments end up in one document, so their ids and the references to them get the
    // figure's number; otherwise one garment could pick up a definition that belongs to another.
    return `<svg ${place} overflow="visible">${svg.replace(/(id="|href="#|url\(#)/g, `$1g${index}`)}</svg>`
  })
  const box: Box = [0, 0, (width / height) * 450, 450]
  return drawSheet(width, height, box, wall, figures.join(''))
}

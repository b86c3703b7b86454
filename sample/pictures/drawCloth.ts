import { drawGrain } from './drawGrain'
import { type Fold, writeFolds } from './paths'
import { brightness, mix } from './tones'

/** One cut-out of cloth. Paths are on a sheet of 300 by 450. */
export interface Piece {
  outline: string
  /** Soft shadows and lights inside the outline. */
  folds?: Fold[]
  lights?: Fold[]
  /** Fine lines: seams, pleats, edges. */
  seams?: string
  /** An inner side, or one that lies behind, is darker by this share. */
  shade?: number
  /** Without the fabric's pattern. */
  isPlain?: boolean
  /** Ribbed, as cuffs and collars of knitwear. */
  isRibbed?: boolean
  /** Without the shadows of rounded sides. */
  isFlat?: boolean
  /** For parts that aren't of the garment's own cloth: soles, buckles, linings. */
  color?: string
}

type Frame = [x: number, y: number, width: number]

export interface Drawing {
  pieces: Piece[]
  /** Points where buttons sit: "M150 120h0M150 140h0". */
  buttons?: string
  /** Stripes run across. */
  isSailor?: boolean
  buttonSize?: number
  /** Thin straps and handles, behind everything else. */
  straps?: string
  /** Broad handles, in front. */
  handles?: string
  /** Seams in the yellow thread of jeans. */
  stitches?: string
  laces?: string
  /** The line on which it stands on the floor; without one, it hangs on the wall. */
  ground?: string
  /** Zips, buckles, rivets. */
  metal?: string
  /** The parts of the sheet that the picture (`frame`) and the close-up (`detail`) show: left, top and width. */
  frame?: Frame
  detail: Frame
}

interface Cloth {
  color: string
  finish: string
  pattern: string
}

/** Small repeated marks that tell one cloth from another. */
const weaves: Record<string, string> = {
  knit: '<pattern id="t" width="3" height="4" patternUnits="userSpaceOnUse"><path d="M0 0L1.5 2L3 0M0 4L1.5 6L3 4M0-4L1.5-2L3-4" fill="none" stroke="#000" stroke-opacity=".16" stroke-width=".6"/></pattern>',
  wool: '<pattern id="t" width="11" height="7" patternUnits="userSpaceOnUse"><path d="M0 1h3M6 5h3M3 3h1M9 2h1" stroke="#000" stroke-opacity=".05" stroke-width=".8"/><path d="M4 6h2M1 4h3M7 1h2" stroke="#fff" stroke-opacity=".05" stroke-width=".7"/></pattern>',
  denim:
    '<pattern id="t" width="3" height="3" patternUnits="userSpaceOnUse"><path d="M0 3L3 0" stroke="#fff" stroke-opacity=".2" stroke-width=".6"/></pattern>',
}
const patterns: Record<string, string> = {
  stripe:
    '<pattern id="p" width="8" height="8" patternUnits="userSpaceOnUse"><path d="M4 0V8" stroke="LINE" stroke-width="1.3"/></pattern>',
  sailor:
    '<pattern id="p" width="16" height="16" patternUnits="userSpaceOnUse"><path d="M0 6H16" stroke="LINE" stroke-width="5"/></pattern>',
  check:
    '<pattern id="p" width="26" height="26" patternUnits="userSpaceOnUse"><path d="M6 0V26M0 6H26" stroke="#1c1511" stroke-opacity=".22" stroke-width="6"/><path d="M19 0V26M0 19H26" stroke="LINE" stroke-width="1"/></pattern>',
  dots: '<pattern id="p" width="14" height="14" patternUnits="userSpaceOnUse"><path d="M3 3h0M10 10h0" stroke="LINE" stroke-width="3" stroke-linecap="round"/></pattern>',
}

/** The definitions and the drawing of a garment; its outlines have the ids a0, a1 and so on. */
export function drawCloth(drawing: Drawing, { color, finish, pattern }: Cloth) {
  const { pieces, buttons, buttonSize = 4, metal, straps, handles, stitches, laces, isSailor } = drawing
  const isLight = brightness(color) > 0.72
  const tones = (base: string) => {
    const light = brightness(base)
    return {
      shadow: mix(base, '#17110d', light > 0.72 ? 0.4 : 0.62),
      glow: mix(base, '#fffaf2', light < 0.25 ? 0.34 : 0.62),
      line: mix(base, '#17110d', light > 0.72 ? 0.36 : 0.55),
    }
  }
  const gloss = { satin: 0.62, leather: 0.7, knit: 0.3, wool: 0.28 }[finish] ?? (brightness(color) < 0.25 ? 0.26 : 0.42)
  const own = tones(color)
  const fill = (value: string) => `fill="${value}"`

  const drawn = pieces.map(({ shade = 0, ...piece }, index) => {
    const base = piece.color ?? color
    const { shadow, glow, line } = piece.color ? tones(base) : own
    const use = (how: string) => `<use href="#a${index}" ${how}/>`
    const spread = (folds: Fold[] | undefined, tone: string, opacity: number) =>
      folds ? `<path d="${writeFolds(folds)}" fill="${tone}" opacity="${opacity}"/>` : ''
    const soft = spread(piece.folds, shadow, 0.5) + spread(piece.lights, glow, gloss)
    return [
      use(fill(shade ? mix(base, '#17110d', shade) : base)),
      !piece.color && !piece.isRibbed && weaves[finish] && use(fill('url(#t)')),
      piece.isRibbed && use(fill('url(#r)')),
      !piece.color && patterns[pattern] && !piece.isPlain && use(fill('url(#p)')),
      !piece.isFlat && use(fill('url(#v)')),
      soft && `<g clip-path="url(#c${index})"><g filter="url(#b)">${soft}</g></g>`,
      use(`class="f" stroke="${line}" stroke-width=".7" stroke-opacity=".48"`),
      piece.seams && `<path d="${piece.seams}" class="f" stroke="${line}" stroke-width=".8" stroke-opacity=".7"/>`,
    ]
      .filter(part => part)
      .join('')
  })

  const contrast = isLight ? mix(color, '#3a2c22', 0.45) : '#fffaf0'
  return {
    definitions:
      pieces.map(({ outline }, index) => `<path id="a${index}" d="${outline}"/>`).join('') +
      pieces
        .map(({ folds, lights }, index) =>
          folds || lights ? `<clipPath id="c${index}"><use href="#a${index}"/></clipPath>` : '',
        )
        .join('') +
      `<linearGradient id="v"><stop stop-color="${own.shadow}" stop-opacity=".42"/><stop offset=".28" stop-color="${own.glow}" stop-opacity=".2"/>` +
      `<stop offset=".6" stop-color="${own.shadow}" stop-opacity="0"/><stop offset="1" stop-color="${own.shadow}" stop-opacity=".6"/></linearGradient>` +
      drawGrain(finish, brightness(color)) +
      (weaves[finish] ?? '') +
      (patterns[isSailor && pattern === 'stripe' ? 'sailor' : pattern] ?? '').replace(
        'LINE',
        `${contrast}" stroke-opacity=".7`,
      ) +
      (pieces.some(({ isRibbed }) => isRibbed)
        ? `<pattern id="r" width="4" height="9" patternUnits="userSpaceOnUse"><path d="M1 0V9" stroke="${own.shadow}" stroke-opacity=".34" stroke-width="1.200"/></pattern>`
        : ''),
    cloth:
      lines(straps, own.line, 2.6) +
      lines(straps, color, 1.6) +
      drawn.join('') +
      lines(handles, own.line, 7.4) +
      lines(handles, color, 6) +
      lines(handles, own.glow, 1.4) +
      lines(stitches, '#c9975a', 0.9) +
      lines(laces, mix(color, '#fffaf2', 0.75), 3) +
      lines(buttons, mix(color, '#17110d', isLight ? 0.3 : 0.45), buttonSize) +
      lines(buttons, mix(color, '#ffffff', 0.5), buttonSize / 3) +
      lines(metal, '#77705f', 2) +
      lines(metal, '#efe6cf', 0.8),
  }
}

const lines = (d: string | undefined, color: string, width: number) =>
  d ? `<path d="${d}" class="f" stroke="${color}" stroke-width="${Math.round(width * 10) / 10}"/>` : ''

/*
 * Draws trousers, jeans and skirts as SVG paths, front or back. Each entry of bottoms takes isBack
 * and returns the pieces with a frame and a detail. Trousers and jeans share legs and waistband
 * and differ in the four numbers of their shape, their seams and their stitches; the skirts bring
 * outlines of their own. Paths handed to whole start and end at x 150, the middle of the garment.
 */
import type { Piece } from './drawCloth'
import { both, type Fold, whole } from './paths'
import { type Draw, pair, when } from './tops'

const frame: [number, number, number] = [5, 20, 290]

/**
 * The front edge dips to y 68 in the middle while the back's stays at 60. The extra shaded piece,
 * from 58 to 76, fills what shows above the front edge.
 */
const waistband = (isBack: boolean): Piece[] => [
  ...when(!isBack, {
    outline: whole('M150 58C136 58 124 60 115 62L116 72C128 75 140 76 150 76'),
    shade: 0.4,
    isPlain: true,
    isFlat: true,
  }),
  {
    outline: whole(`${isBack ? 'M150 60C136 60 124 60' : 'M150 68C136 67 124 65'} 114 62L110 82C122 87 138 88 150 88`),
    isPlain: true,
    seams: both('M124 65L121 85M128 66L126 86'),
  },
]

/** Both legs; `hip`, `knee` and `hem` are the outer edge, `inner` is the inner edge at the hem. */
function legs(hip: number, knee: number, hem: number, inner: number, seams: string, lights: Fold[] = []): Piece[] {
  // The middle of the hem, where the highlight ends: a hem of 92 and an inner edge of 142 give
  // 117.
  const center = (hem + inner) / 2
  // Runs from the waist down the outer edge, round the hem and up the inner edge to the middle.
  // The knee is a control point of the curve, so the edge bends towards it without having to touch
  // it.
  return pair({
    outline: `M111 80C106 104 ${hip} 124 ${hip - 1} 150C${hip - 3} 200 ${knee} 280 ${hem} 414C${hem + 14} 420 ${inner - 12} 420 ${inner} 417C${inner + 3} 330 148 240 150 178L150 82Z`,
    folds: [
      [149, 172, 118, 152, -4, 5],
      [149, 179, 126, 180, -3, 5],
      [148, 186, inner - 6, 400, -3, 9],
      [hip + 4, 190, hem + 6, 410, 3, 8],
      [knee + 14, 280, inner - 22, 274, -3, 4],
    ],
    lights: [[(hip + 130) / 2, 150, center - 2, 410, 4, 12], ...lights],
    seams,
  })
}
/**
 * Ends at the middle of the hem, like the highlight in legs, so both move along when the shape
 * changes.
 */
const crease = (hem: number, inner: number) => `M128 90C124 150 ${(hem + inner) / 2 + 4} 300 ${(hem + inner) / 2} 416`
/**
 * Appended after the paths from both, because it belongs to one side only.
 */
const fly = 'M150 88L150 178M158 88L158 134C157 142 154 146 150 148'
const denimFront = both('M116 88C118 104 128 112 141 113L144 88') + fly
const denimBack = both('M112 104C124 110 140 116 150 118M114 124L140 128L139 156L126 164L113 154L114 124')

function trousers(shape: [number, number, number, number], isBack: boolean): ReturnType<Draw> {
  // The shape is hip, knee, hem, inner, in the sequence of the parameters of legs. The crease
  // needs just the last two.
  const [, , hem, inner] = shape
  const pockets = isBack ? both('M118 112L138 114') : both('M112 92L120 122')
  return {
    pieces: [
      ...legs(...shape, crease(hem, inner)),
      { outline: 'M150 84L150 178', seams: `${pockets}${isBack ? 'M150 88L150 178' : fly}`, isFlat: true },
      ...waistband(isBack),
    ],
    buttons: isBack ? undefined : 'M153 78h0',
    frame,
    detail: [92, 48, 116],
  }
}
function jeans(shape: [number, number, number, number], isBack: boolean): ReturnType<Draw> {
  // An additional highlight, which legs appends to its own.
  const worn: Fold[] = [[126, 130, 116, 260, 4, 22]]
  // The hem seam follows the curve of the outline 8 units higher: 406, 412 and 409 against 414,
  // 420 and 417.
  return {
    pieces: [
      ...legs(...shape, `M${shape[2] + 1} 406C${shape[2] + 14} 412 ${shape[3] - 12} 412 ${shape[3]} 409`, worn),
      { outline: 'M150 84L150 178', isFlat: true },
      ...waistband(isBack),
    ],
    stitches: isBack ? denimBack : denimFront,
    buttons: isBack ? undefined : 'M152 78h0',
    buttonSize: 6,
    frame,
    detail: [92, 48, 116],
  }
}

/**
 * Thirteen positions from 0 to 1 across the skirt. A fold at 0 runs from x 114 down to 70, at 0.5
 * from 150 to 152, at 1 from 186 to 234, so the pleats fan out. The seams skip the first and last
 * position, which lie along the outer edges, and 11 remain.
 */
const pleats = Array.from({ length: 13 }, (_, index) => index / 12)

/**
 * A smaller third number means a wider leg: the hem spans 142 - 64 = 78 on the wide trousers and
 * 142 - 92 = 50 on the straight ones.
 */
export const bottoms: Record<string, Draw> = {
  'trousers-wide': isBack => trousers([94, 78, 64, 142], isBack),
  'trousers-straight': isBack => trousers([97, 92, 92, 142], isBack),
  'jeans-straight': isBack => jeans([97, 93, 95, 143], isBack),
  'jeans-wide': isBack => jeans([95, 82, 72, 143], isBack),
  'skirt-pleated': isBack => ({
    pieces: [
      {
        outline: whole(
          'M150 82L112 80C102 150 82 270 62 372L74 380L82 374L96 383L105 377L118 386L128 379L140 387L150 380',
        ),
        folds: pleats.map((at): Fold => [114 + 72 * at, 86, 70 + 164 * at, 382, 2 - 4 * at, 6]),
        lights: pleats.map((at): Fold => [117 + 70 * at, 90, 78 + 160 * at, 380, 2 - 4 * at, 5]),
        seams: pleats
          .slice(1, -1)
          .map(
            at =>
              `M${Math.round(112 + 76 * at)} 84C${Math.round(108 + 84 * at)} 160 ${Math.round(84 + 132 * at)} 280 ${Math.round(64 + 172 * at)} 380`,
          )
          .join(''),
      },
      { outline: whole('M150 62C136 62 124 61 113 59L110 82C122 87 138 88 150 88'), isPlain: true, isRibbed: !isBack },
    ],
    frame: [10, 10, 280],
    detail: [88, 44, 124],
  }),
  'skirt-pencil': isBack => ({
    pieces: [
      ...when(isBack, { outline: 'M140 320L162 320L162 372L140 372Z', shade: 0.45, isPlain: true, isFlat: true }),
      {
        outline: whole(
          `M150 84L111 80C102 110 92 130 91 164C92 240 98 310 102 366C120 371 136 372 ${isBack ? '147 372L150 326' : '150 372'}`,
        ),
        folds: [
          [98, 136, 140, 148, 5, 6],
          [202, 136, 160, 150, -5, 6],
          [108, 360, 112, 200, -4, 9],
          [190, 362, 186, 200, 4, 10],
        ],
        lights: [
          [118, 110, 118, 350, 6, 14],
          [164, 130, 168, 350, -2, 10],
        ],
        seams: both('M128 88C127 104 125 120 122 132') + (isBack ? 'M150 88L150 326' : ''),
      },
      ...waistband(isBack),
    ],
    frame: [10, 10, 280],
    detail: [88, 44, 124],
  }),
}

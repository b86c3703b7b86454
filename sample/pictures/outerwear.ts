/*
 * Describes coats, jackets and blazers as layers of SVG path text, one function for each kind,
 * which returns the front or the back as `drawCloth` expects it. Bodies, sleeves, linings and
 * lapels are shared shapes that the kinds adjust by arguments or by spreading other values over
 * them. Pieces are painted in the order of their list: the lining first if there is one, then
 * sleeves, body, and last what lies on top, such as collars and belts. Outlines given to `whole`
 * are halves that start and end at x = 150, the middle of the sheet.
 */
import type { Piece } from './drawCloth'
import { both, bothFolds, type Fold, whole } from './paths'
import { type Draw, pair, when } from './tops'

/**
 * Spread into the lining. `drawCloth` darkens the garment's own colour by 0.42 and leaves out the
 * pattern and the side shadows; the weave of the finish stays, since no `color` is set.
 */
const inside = { shade: 0.42, isPlain: true, isFlat: true }

/**
 * Only the sleeve on the left of the sheet is written out, and `pair` gets it to make the two.
 * `cuff` is path text for the lines near the hem, in the same coordinates, so it has to stay close
 * to y 240 to 280, where the sleeve ends. The empty default means no seams, as `drawCloth` skips
 * an empty string.
 */
const longSleeves = (cuff = '') =>
  pair({
    outline:
      'M92 84C76 92 66 122 60 168C55 206 51 240 49 272C58 280 72 283 83 281C88 246 96 200 102 158C106 128 104 102 92 84',
    folds: [
      [101, 112, 78, 214, 4, 10],
      [60, 196, 88, 202, -5, 5],
      [57, 212, 85, 216, -5, 5],
      [100, 146, 78, 168, -3, 6],
    ],
    lights: [
      [80, 104, 62, 214, 5, 10],
      [72, 220, 64, 276, 0, 8],
    ],
    seams: cuff,
  })
/**
 * Half a coat from the middle of the neckline down to the hem at y = 415. `front` must start with
 * a move to x = 150 and end at the neck point 126 62, because the next command draws the shoulder
 * from there to 92 84. A front that starts at "M150 178" leaves an opening down to 178, while
 * `backOfCoat` starts at 66 and closes it. "C97 240" is also searched for as text by the robe
 * coat, which swaps it for "C98 190" to change the waist; if these numbers are edited here, that
 * replacement silently does nothing.
 */
const coatBody = (front: string) => `${front}L92 84C98 108 100 128 99 152C97 240 92 330 86 404C106 412 130 415 150 415`
/**
 * Spread after the outline in each of the four coats, for front and back alike, so a change shows
 * in eight drawings. The spread copies references, not the arrays, so they must not be changed in
 * place. Apart from the one given to `bothFolds`, the folds are placed singly and differ a little
 * between left and right, which keeps the cloth from looking mirrored.
 */
const coatFolds: Partial<Piece> = {
  folds: [
    ...bothFolds([101, 146, 122, 190, 4, 7]),
    [98, 404, 112, 236, -4, 11],
    [136, 414, 138, 270, 3, 9],
    [176, 414, 172, 250, -4, 9],
    [204, 404, 192, 240, 4, 11],
  ],
  lights: [
    [112, 100, 106, 390, 4, 13],
    [130, 200, 126, 408, 2, 10],
    [178, 190, 186, 404, -3, 9],
  ],
}
/**
 * Ends at 126 62, as `coatBody` needs, but stays near y 62 to 66 instead of dipping to a lapel's
 * depth. The back therefore has no opening, and no lining is drawn for it.
 */
const backOfCoat = 'M150 66C140 66 132 65 126 62'
/**
 * Reaches from y = 48 to 82 and so hides the neck edge of the body at 66. It has to come after the
 * body in the list of pieces.
 */
const backCollar: Piece = { outline: whole('M150 48C138 48 130 50 126 54C122 60 118 66 115 74C128 80 140 82 150 82') }
/** The lining that an open front shows. */
const lining = (top: number, deep: number): Piece => ({
  outline: whole(
    `M150 ${top}C140 ${top} 132 ${top + 1} 124 ${top + 4}C126 ${top + 50} 130 ${deep - 20} 134 ${deep}L150 ${deep}`,
  ),
  ...inside,
})

/** Turned-back lapels with their collar, open down to the height `deep`. */
const lapels = (deep: number, wide: number): Piece[] => [
  ...pair({
    outline: `M128 58C122 62 118 68 115 76L${112 - wide} ${92 + wide}L${124 - wide} ${100 + wide}L${118 - wide} ${112 + wide}C128 ${deep - 30} 138 ${deep - 10} 149 ${deep}C144 ${deep - 30} 136 100 128 58`,
    lights: [[126, 74, 142, deep - 14, 2, 6]],
    seams: `M124 ${100 + wide}L134 88`,
  }),
]
/**
 * `y` is the upper edge in the middle, and the sides sit a little higher, so the belt seems to run
 * round the body. With 196 it covers y 196 to 214 in the middle and 191 to 208 at the side. It
 * belongs after body and lapels but before the hanging ends and the knot, which cover it.
 */
const belt = (y: number): Piece => ({
  outline: whole(`M150 ${y}C130 ${y} 112 ${y - 1} 98 ${y - 5}L97 ${y + 12}C112 ${y + 16} 130 ${y + 18} 150 ${y + 18}`),
  isPlain: true,
})
/**
 * Left, top and width; `drawGarment` makes the height one and a half times the width. So coats
 * show x 5 to 295 and y 18 to 453, which leaves room below the hem at 415.
 */
const frame: [number, number, number] = [5, 18, 290]

/** A shorter jacket's body, down to the hips. */
const jacketBody = (front: string) =>
  `${front}L80 118C88 144 91 168 90 200C90 250 88 290 86 322C106 330 130 332 150 332`
/**
 * `extra` is spread last, so whatever it holds replaces the default as a whole and isn't added to
 * it. The biker jacket passes only seams and keeps these folds and lights, while the puffer passes
 * a `quilt` that replaces both, since long creases would run across the padding.
 */
const jacketSleeves = (extra: Partial<Piece> = {}) =>
  pair({
    outline:
      'M81 117C60 125 50 160 44 214C40 256 35 292 32 322C42 331 56 334 67 332C72 296 82 250 89 206C93 170 92 140 81 117',
    folds: [
      [90, 150, 64, 262, 5, 10],
      [47, 246, 75, 252, -5, 5],
      [43, 264, 72, 266, -6, 5],
      [88, 186, 64, 204, -3, 6],
    ],
    lights: [
      [66, 138, 50, 244, 4, 10],
      [58, 272, 50, 316, 0, 8],
    ],
    ...extra,
  })
/**
 * Shows y 9 to 429, with its middle at 219, close to the middle of a bomber that reaches from 90
 * to 344. The puffer, with its higher collar, and the shorter biker have frames of their own that
 * start further up.
 */
const jacketFrame: [number, number, number] = [10, 9, 280]

/** Padded stripes: a shadow along each seam and a light above it. */
const quilt = (from: number, to: number, left: (y: number) => number, right: (y: number) => number, sag = 5) => {
  // One row every 27 units, counted from `from` and never past `to`. From 148 to 318 that is
  // floor(170 / 27) + 1 = 7 rows, the last at 310; from 92 to 104 it is a single row, and with
  // `to` below `from` there are none. `left` and `right` are asked again for each row, so seams
  // follow a sleeve that narrows: 62 to 98 at the top, about 36 to 66 at the bottom. They have to
  // fit the outline, because `drawCloth` clips folds and lights to it but not seams. The light
  // lies 13 below its seam, about halfway to the next.
  const rows = Array.from({ length: Math.floor((to - from) / 27) + 1 }, (_, index) => from + index * 27)
  return {
    seams: rows
      .map(y => `M${left(y)} ${y}C${left(y) + 20} ${y + sag} ${right(y) - 20} ${y + sag} ${right(y)} ${y}`)
      .join(''),
    folds: rows.map((y): Fold => [left(y), y + 1, right(y), y + 1, -sag, 9]),
    lights: rows.map((y): Fold => [left(y) + 6, y + 13, right(y) - 10, y + 13, -sag, 9]),
  }
}

/**
 * The keys are the kinds in picture paths, and `drawGarment` finds them after all groups are
 * merged, where a later group would win over an equal key here. Buttons are lines of no length,
 * "M150 192h0", which the round caps turn into dots. They and `metal` are painted after all pieces
 * and aren't clipped, so a view that shouldn't show them must pass undefined. The puffer lowers
 * its hem from 332 to 336 by replacing the exact end of `jacketBody`; if that text is edited
 * there, the hem stays at 332 without an error.
 */
export const outerwear: Record<string, Draw> = {
  'coat-single': isBack => ({
    pieces: [
      ...when(!isBack, lining(56, 186)),
      ...longSleeves(),
      {
        outline: whole(coatBody(isBack ? backOfCoat : 'M150 178C140 140 132 100 126 62')),
        ...coatFolds,
        seams: isBack
          ? 'M150 68L150 415'
          : 'M150 178L154 415M104 246L134 246L134 256L104 256ZM166 246L196 246L196 256L166 256ZM170 150L190 146',
      },
      ...(isBack ? [backCollar] : lapels(178, 4)),
    ],
    buttons: isBack ? undefined : 'M150 192h0M151 226h0M152 260h0',
    buttonSize: 6,
    frame,
    detail: [88, 50, 124],
  }),
  'coat-double': isBack => ({
    pieces: [
      ...when(!isBack, lining(56, 186)),
      ...longSleeves('M52 252C62 260 74 262 86 260'),
      {
        outline: whole(coatBody(isBack ? backOfCoat : 'M150 168C140 140 132 100 126 62')),
        ...coatFolds,
        seams: isBack
          ? 'M150 68L150 415M118 214L182 214L182 224L118 224Z'
          : 'M150 168C162 176 172 182 176 190L178 414M100 262L128 258L129 268L101 272ZM184 258L206 262',
      },
      ...(isBack ? [backCollar] : lapels(170, 8)),
    ],
    buttons: isBack ? 'M124 219h0M176 219h0' : 'M132 196h0M166 196h0M132 232h0M167 232h0M132 268h0M168 268h0',
    buttonSize: 7,
    frame,
    detail: [88, 50, 124],
  }),
  'coat-robe': isBack => ({
    pieces: [
      ...when(!isBack, lining(56, 186)),
      ...longSleeves('M52 246C62 254 74 257 87 254'),
      {
        outline: whole(coatBody(isBack ? backOfCoat : 'M150 190C140 150 132 100 126 62').replace('C97 240', 'C98 190')),
        ...coatFolds,
        seams: isBack
          ? 'M150 68L150 415'
          : 'M150 190C160 220 166 320 168 414M98 268C108 272 118 272 126 270M176 270C186 272 196 272 203 268',
      },
      ...(isBack
        ? [backCollar]
        : pair({
            outline: 'M128 56C118 60 112 70 109 84C104 116 122 160 149 192C146 150 138 100 128 56',
            folds: [[126, 66, 146, 180, 4, 5]],
            lights: [[116, 80, 136, 166, -4, 10]],
          })),
      belt(196),
      ...when(
        !isBack,
        {
          outline: 'M134 206C130 236 126 266 118 300L134 304C142 268 146 236 147 208Z',
          folds: [[140, 208, 126, 302, 2, 6]],
          isPlain: true,
        },
        {
          outline: 'M144 206C150 232 154 256 162 284L177 279C168 252 160 230 156 206Z',
          folds: [[150, 208, 168, 282, -2, 5]],
          isPlain: true,
        },
        {
          outline: 'M134 190L156 190C160 200 160 210 156 220L134 220C130 210 130 200 134 190',
          folds: [[136, 206, 154, 204, 3, 5]],
          isPlain: true,
        },
      ),
    ],
    frame,
    detail: [88, 110, 124],
  }),
  'coat-trench': isBack => ({
    pieces: [
      ...when(!isBack, lining(56, 186)),
      ...longSleeves('M54 244C64 251 76 253 88 250M53 252C63 259 75 261 87 258'),
      {
        outline: whole(coatBody(isBack ? backOfCoat : 'M150 160C140 130 132 96 126 62')),
        ...coatFolds,
        seams: isBack
          ? 'M150 150L150 415M98 118C120 150 180 150 202 118'
          : 'M150 160C164 172 174 180 178 190L180 414M104 262L126 254L130 264L108 272ZM196 262L186 256',
      },
      ...when(isBack, backCollar),
      ...when(
        !isBack,
        {
          outline: 'M174 76L201 94C204 118 202 136 198 148C186 146 176 138 168 126Z',
          lights: [[180, 90, 188, 140, 0, 8]],
        },
        ...lapels(162, 8),
      ),
      ...pair({ outline: 'M94 82L116 70L119 76L97 89Z', isFlat: true, isPlain: true }),
      belt(206),
      ...when(!isBack, {
        outline: 'M166 212C172 234 176 254 178 278L166 281C164 256 160 234 156 214Z',
        folds: [[162, 214, 172, 280, -2, 4]],
        isPlain: true,
      }),
    ],
    buttons: isBack ? undefined : 'M132 182h0M168 186h0M132 250h0M170 250h0M132 290h0M171 290h0M98 84h0M202 84h0',
    buttonSize: 6,
    metal: isBack ? undefined : 'M146 203L162 203L162 225L146 225Z',
    frame,
    detail: [88, 50, 124],
  }),
  'jacket-puffer': isBack => ({
    pieces: [
      ...jacketSleeves(
        quilt(
          148,
          318,
          y => 62 - (y - 148) * 0.16,
          y => 98 - (y - 148) * 0.2,
          4,
        ),
      ),
      {
        outline: whole(
          jacketBody('M150 106C138 106 128 105 121 102').replace(
            'C106 330 130 332 150 332',
            'C106 334 130 336 150 336',
          ),
        ),
        ...quilt(
          146,
          320,
          () => 86,
          () => 214,
        ),
      },
      {
        outline: whole('M150 66C136 66 126 68 120 72C114 84 112 98 112 112C124 122 138 124 150 124'),
        ...quilt(
          92,
          104,
          () => 112,
          () => 188,
          4,
        ),
      },
      ...when(!isBack, { outline: 'M146 67L154 67L154 336L146 336Z', isFlat: true, shade: 0.12 }),
    ],
    metal: isBack ? undefined : 'M150 70L150 332M100 262L112 286M200 262L188 286',
    frame: [10, -4, 280],
    detail: [86, 56, 128],
  }),
  'jacket-bomber': isBack => ({
    pieces: [
      ...when(!isBack, lining(96, 130)),
      ...jacketSleeves(),
      {
        outline: whole(jacketBody(isBack ? 'M150 106C138 106 128 105 121 102' : 'M150 122C138 121 128 114 121 102')),
        folds: [
          ...bothFolds([92, 180, 120, 216, 4, 7], [96, 322, 112, 270, -3, 10], [112, 326, 124, 288, -3, 8]),
          [134, 328, 138, 282, 2, 8],
          [170, 328, 166, 270, -2, 8],
        ],
        lights: [
          [112, 126, 106, 300, 3, 14],
          [134, 150, 132, 320, 2, 9],
          [172, 150, 178, 320, -2, 9],
        ],
        seams: isBack
          ? 'M88 150C110 156 190 156 212 150'
          : 'M104 240L124 272M108 238L128 270M196 240L176 272M192 238L172 270',
      },
      {
        outline: whole('M150 318C128 318 106 317 88 312L91 338C110 343 130 344 150 344'),
        isRibbed: true,
        isPlain: true,
      },
      ...pair({
        outline: 'M34 308L35 332C45 338 56 340 66 338L69 314C56 316 44 314 34 308',
        isRibbed: true,
        isPlain: true,
      }),
      {
        outline: isBack
          ? whole('M150 90C138 90 129 91 124 94L116 110C128 116 140 117 150 117')
          : whole('M150 124C138 121 129 112 124 94L114 104C122 126 136 136 150 137'),
        isRibbed: true,
        isPlain: true,
      },
    ],
    metal: isBack ? undefined : 'M150 128L150 342',
    frame: jacketFrame,
    detail: [86, 84, 128],
  }),
  'jacket-biker': isBack => ({
    pieces: [
      ...when(!isBack, lining(94, 190)),
      ...jacketSleeves({ seams: 'M40 262C50 268 62 269 74 266M56 322L62 288' }),
      {
        outline: whole(
          `${isBack ? 'M150 106C138 106 128 105 121 102' : 'M150 176C138 150 128 124 121 102'}L80 118C88 144 91 168 90 200C91 240 92 268 92 296C108 304 130 306 150 306`,
        ),
        folds: [
          ...bothFolds([92, 180, 122, 214, 4, 8], [98, 296, 112, 250, -3, 9]),
          [136, 304, 138, 256, 2, 9],
          [178, 300, 172, 250, -2, 9],
        ],
        lights: [
          [112, 126, 110, 284, 3, 14],
          [134, 190, 132, 300, 2, 9],
          [184, 150, 184, 280, -2, 10],
        ],
        seams: isBack
          ? 'M88 150C110 156 190 156 212 150M150 154L150 306'
          : both('M104 140L106 296') + 'M92 276C120 284 180 284 208 276',
      },
      ...when(isBack, { outline: whole('M150 90C138 90 129 91 124 94L114 112C128 118 140 119 150 119') }),
      ...when(
        !isBack,
        {
          outline:
            'M127 92C119 96 113 104 108 114L98 134L112 138L106 152C122 170 140 186 166 196C152 160 138 126 127 92',
          lights: [[122, 104, 146, 176, 3, 9]],
          seams: 'M112 138L128 122',
        },
        {
          outline:
            'M173 92C181 96 187 104 192 114L202 134L188 138L194 152C186 166 178 180 166 196C168 160 168 126 173 92',
          lights: [[180, 106, 176, 170, 0, 7]],
          seams: 'M188 138L174 122',
        },
      ),
    ],
    metal: isBack ? undefined : 'M166 198L150 304M112 218L136 206M110 262L130 256M188 222L176 246',
    buttons: isBack ? undefined : 'M103 132h0M197 132h0',
    frame: [10, 0, 280],
    detail: [86, 84, 128],
  }),
  'blazer-single': isBack => blazer(isBack, false),
  'blazer-double': isBack => blazer(isBack, true),
}

/**
 * Both blazers share one drawing, and `isBack` is asked first wherever the two flags meet. The
 * backs are therefore the same, and `isDouble` matters only for the front.
 */
function blazer(isBack: boolean, isDouble: boolean): ReturnType<Draw> {
  // How far down the front opens. Lining, body edge, lapels and their light all derive from it, so
  // they move together: with 214 the lapels end at 215, one unit over the point of the opening,
  // and their light at 196. Button heights are fixed numbers and must be moved by hand to stay
  // below it.
  const deep = isDouble ? 196 : 214
  // The hem has two forms. Backs and double fronts close straight across at y = 347. A single
  // front runs down to 351 and curves back up to 150 290, so the two halves part below 290; its
  // front edge is drawn from 214 to 292, and the buttons at 228 and 262 sit on it. The double
  // front's edge instead swings from the middle at 196 to x = 172 and goes down to 346, between
  // two columns of buttons and the side.
  return {
    pieces: [
      ...when(!isBack, lining(92, deep)),
      ...jacketSleeves({ seams: 'M60 332L64 306' }),
      {
        outline: whole(
          `${isBack ? 'M150 106C138 106 128 105 121 102' : `M150 ${deep}C138 170 128 130 121 102`}L80 118C88 144 92 168 92 200C94 216 94 226 92 240C88 280 86 306 84 336${
            isBack || isDouble ? 'C106 345 130 347 150 347' : 'C100 346 118 352 134 351C144 348 147 320 150 290'
          }`,
        ),
        folds: [...bothFolds([93, 178, 124, 220, 4, 8], [96, 330, 110, 262, -3, 10]), [170, 344, 168, 270, -2, 8]],
        lights: [
          [110, 126, 106, 330, 3, 13],
          [130, 230, 126, 338, 2, 9],
          [180, 180, 186, 330, -2, 9],
        ],
        seams: isBack
          ? 'M150 108L150 347M116 120C110 200 112 280 110 342M184 120C190 200 188 280 190 342'
          : `${both('M98 268L130 268L130 278L98 278L98 268')}M172 176L194 172${isDouble ? 'M150 196C160 204 168 210 172 218L174 346' : `M150 ${deep}L151 292`}`,
      },
      ...(isBack
        ? [{ outline: whole('M150 90C138 90 129 91 124 94C119 100 116 106 114 112C128 118 140 119 150 119') }]
        : pair({
            outline: `M126 94C119 98 114 106 111 114L${isDouble ? '98 134L112 140L104 152' : '103 136L115 140L109 152'}C122 180 136 200 149 ${deep + 1}C146 180 136 136 126 94`,
            lights: [[122, 112, 143, deep - 18, 2, 7]],
            seams: 'M115 140L130 126',
          })),
    ],
    buttons: isBack ? undefined : isDouble ? 'M134 226h0M164 226h0M134 258h0M165 258h0' : 'M150 228h0M150.500 262h0',
    buttonSize: 6.5,
    frame: jacketFrame,
    detail: [86, 84, 128],
  }
}

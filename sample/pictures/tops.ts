/*
 * Describes tops as lists of cloth pieces, with one function per garment that returns its front or
 * its back. Outlines are path strings: `whole` closes a left half into a symmetrical piece, and
 * `pair` adds a mirrored second one. Sleeves, torsos, bands and cuffs are shared constants that
 * garments combine with necks and collars of their own, so a change to one shows in several
 * garments. Two garments also depend on the text of a shared path or on the order of another's
 * pieces.
 */
import type { Drawing, Piece } from './drawCloth'
import { both, bothFolds, mirror, mirrorFolds, whole } from './paths'

export type Draw = (isBack: boolean) => Drawing

/** Pieces that only the front or only the back has. */
export const when = (isSeen: boolean, ...pieces: Piece[]) => (isSeen ? pieces : [])

/** A piece on the left and its reflection on the right. */
export const pair = (piece: Piece): Piece[] => [
  piece,
  {
    ...piece,
    outline: mirror(piece.outline),
    folds: piece.folds && mirrorFolds(piece.folds),
    lights: piece.lights && mirrorFolds(piece.lights),
    seams: piece.seams && mirror(piece.seams),
  },
]

/**
 * Already two pieces, left and right, so garments spread it into their list. They end between 330
 * and 340, where the bands of knitwear or the cuffs of shirts overlap them.
 */
const sleeves = pair({
  outline:
    'M81 117C61 125 51 158 45 214C41 256 36 296 33 330C42 337 54 340 64 339C70 300 80 250 87 206C91 170 91 140 81 117',
  folds: [
    [88, 150, 62, 262, 5, 9],
    [48, 250, 74, 256, -5, 4],
    [44, 268, 71, 270, -6, 5],
    [86, 186, 64, 204, -3, 5],
    [41, 300, 64, 304, -4, 3],
  ],
  lights: [
    [66, 138, 50, 244, 4, 9],
    [58, 272, 50, 322, 0, 7],
  ],
})
/**
 * Has no "M" of its own and must follow a starting point at the neckline. It runs along the neck
 * to the corner at 121 104, over the shoulder to 81 117 and down to 88 206, where `torso` and
 * `tails` part.
 */
const shoulder = 'C138 119 128 114 121 104L81 117C88 142 90 170 88 206'
/**
 * A left half from the middle of the neck to the middle of the hem; `whole` adds the right. The
 * cardigan replaces "150 120C138 119 128 114" in it by literal text, so with other numbers here or
 * in `shoulder` its neck would stay closed without an error.
 */
const torso = `M150 120${shoulder}C89 250 88 300 86 340C106 345 128 347 150 347`
/**
 * The neck is 13 higher than in front, at 107 instead of 120. From the corner at 121 104 on, the
 * numbers repeat those of `torso` and must change with them if both sides are to keep one
 * silhouette.
 */
const backTorso = `M150 107C138 107 128 106 121 104L81 117C88 142 90 170 88 206C89 250 88 300 86 340C106 345 128 347 150 347`
/**
 * The hem is curved: it leaves the side at 322, higher than the 340 of `torso`, and reaches 358 in
 * the middle.
 */
const tails = `M150 120${shoulder}C88 250 88 290 86 322C92 342 108 354 124 357C134 358 142 358 150 358`
/**
 * The inside of the back, seen through the neck of a front. It reaches down to 122, just past the
 * neckline of `torso` at 120, so the two overlap.
 */
const neckBack: Piece = {
  outline: whole('M150 101C140 101 130 101 121 103C128 114 138 122 150 122'),
  shade: 0.38,
  isPlain: true,
  isFlat: true,
}
/**
 * Partial because the outline is missing; a garment that spreads this gives its own. Only the
 * first three folds are mirrored, [90, 172, 122, 214, 4, 6] becoming [210, 172, 178, 214, -4, 6];
 * the others are one-sided, so the halves of the cloth differ.
 */
const body: Partial<Piece> = {
  folds: [
    ...bothFolds([90, 172, 122, 214, 4, 6], [89, 196, 108, 244, 4, 6], [96, 330, 110, 262, -4, 8]),
    [152, 344, 146, 236, 4, 9],
    [176, 342, 182, 276, 3, 7],
    [126, 345, 132, 290, 2, 5],
  ],
  lights: [
    [112, 126, 108, 250, 3, 12],
    [134, 150, 136, 340, 2, 12],
    [170, 170, 166, 338, -2, 9],
  ],
}
const frame: Drawing['frame'] = [16, 26, 268]

/** The ribbed bands of knitwear. */
const ribbed = { isRibbed: true, isPlain: true }
const bands: Piece[] = [
  { outline: whole('M150 330C128 330 104 329 87 325L89 347C108 352 130 353 150 353'), ...ribbed },
  ...pair({ outline: 'M34 318L34 340C44 346 55 348 65 346L67 324C56 326 44 324 34 318', ...ribbed }),
]
const cuffs = pair({
  outline: 'M36 306C34 320 33 330 32 342C42 348 54 350 65 348L68 314C57 316 46 313 36 306',
  seams: 'M35 310C46 317 56 320 68 318',
})
/**
 * The seam stops at the middle, and `both` adds the other half as a line of its own. The bow shirt
 * uses this collar on both sides and empties the seam.
 */
const backCollar: Piece = {
  outline: whole('M150 93C138 93 129 94 124 97C120 103 117 109 115 115C126 120 138 121 150 121'),
  seams: both('M119 112C130 117 140 118 150 118'),
}
/**
 * Crosses the middle itself and is already symmetrical (84 + 216 = 300), so it is not passed
 * through `both`.
 */
const yoke = 'M84 140C112 146 188 146 216 140'

/**
 * Being functions, garments can build on one another: the polo reads `tops` only when it is drawn,
 * by which time the object exists.
 */
export const tops: Record<string, Draw> = {
  'tee-crew': isBack => ({
    pieces: [
      ...when(!isBack, neckBack),
      ...pair({
        outline: 'M81 117C66 123 54 146 41 186C48 199 62 207 78 209C82 200 87 190 89 180C91 156 89 134 81 117',
        folds: [
          [90, 150, 66, 206, 4, 8],
          [88, 176, 58, 190, -3, 5],
        ],
        lights: [[70, 134, 52, 190, 2, 9]],
        seams: 'M43 181C50 194 64 202 80 204',
      }),
      { outline: whole(isBack ? backTorso : torso), ...body, seams: both('M86 333C106 338 128 340 150 340') },
      {
        outline: isBack
          ? whole('M150 107C138 107 128 106 121 104L118 108C128 113 140 114 150 114')
          : whole('M150 120C138 119 128 114 121 104L116 106C124 120 136 127 150 128'),
        isPlain: true,
        isFlat: true,
      },
    ],
    isSailor: true,
    frame,
    detail: [86, 82, 128],
  }),
  'tee-polo': isBack => {
    const tee = tops['tee-crew'](isBack)
    const front: Piece[] = [
      { outline: 'M142 118L158 118L158 178L142 178Z', isFlat: true, isPlain: true },
      ...pair({ outline: 'M125 97C119 101 115 107 112 115L133 137L150 121C138 117 130 109 125 97', ...ribbed }),
    ]
    // The last piece of the tee must be its neckband, since it is cut off here by position.
    // `pieces` and `buttons` come after the spread, so they win over the tee's, while its frame
    // and detail stay.
    return {
      ...tee,
      pieces: [...tee.pieces.slice(0, -1), ...(isBack ? [{ ...backCollar, ...ribbed }] : front)],
      buttons: isBack ? undefined : 'M150 140h0M150 162h0',
    }
  },
  'sweater-crew': isBack => ({
    pieces: [
      ...when(!isBack, neckBack),
      ...sleeves,
      { outline: whole(isBack ? backTorso : torso), ...body },
      ...bands,
      {
        outline: isBack
          ? whole('M150 107C138 107 128 106 121 104L114 107C126 115 138 117 150 117')
          : whole('M150 119C138 118 128 112 122 102L113 106C122 122 136 131 150 131'),
        ...ribbed,
        isFlat: true,
      },
    ],
    isSailor: true,
    frame,
    detail: [86, 84, 128],
  }),
  'sweater-roll': isBack => ({
    pieces: [
      ...sleeves,
      {
        outline: whole(backTorso),
        ...body,
        seams: both('M112 116C110 190 113 260 111 326M118 114C116 190 119 260 117 326M138 116C137 200 139 260 138 328'),
      },
      ...bands,
      {
        outline: whole('M150 84C140 84 131 83 126 80C123 92 120 100 113 107C126 115 138 117 150 117'),
        ...ribbed,
        folds: [[118, 104, 182, 104, -5, 5]],
      },
      { outline: whole('M150 80C140 80 131 79 125 75C122 83 121 89 121 96C130 101 140 102 150 102'), ...ribbed },
    ],
    frame: [16, 20, 268],
    detail: isBack ? [90, 150, 120] : [84, 62, 132],
  }),
  'sweater-cardigan': isBack => ({
    pieces: [
      ...when(!isBack, { ...neckBack, outline: whole('M150 101C140 101 130 101 121 103C126 140 138 170 150 196') }),
      ...sleeves,
      {
        outline: whole(isBack ? backTorso : torso.replace('150 120C138 119 128 114', '150 200C138 172 126 140')),
        ...body,
        seams: isBack ? '' : both('M102 264L132 264L132 269L102 269L102 264'),
      },
      ...bands,
      ...when(isBack, {
        outline: whole('M150 107C138 107 128 106 121 104L114 107C126 115 138 117 150 117'),
        ...ribbed,
        isFlat: true,
      }),
      ...when(
        !isBack,
        {
          outline: 'M178 103C173 140 162 168 150 192L144 206L144 196C156 168 166 136 170 101Z',
          ...ribbed,
          isFlat: true,
        },
        {
          outline: 'M122 103C127 140 138 170 144 198L144 353L157 353L157 196C148 166 134 136 130 101Z',
          ...ribbed,
          isFlat: true,
        },
      ),
    ],
    buttons: isBack ? undefined : 'M150.500 214h0M150.500 244h0M150.500 274h0M150.500 304h0M150.500 338h0',
    buttonSize: 6,
    frame,
    detail: [92, 150, 116],
  }),
  'shirt-classic': isBack => ({
    pieces: [
      ...sleeves,
      {
        outline: whole(tails),
        ...body,
        seams: isBack
          ? `${yoke}M146 144L146 210M154 144L154 210`
          : 'M143 122L143 358M157 122L157 358M170 168L198 168L198 198L184 204L170 198Z',
      },
      ...cuffs,
      ...when(isBack, backCollar),
      ...when(
        !isBack,
        {
          outline: whole('M150 92C140 92 130 93 124 97L122 110C130 116 140 119 150 119'),
          shade: 0.3,
          isPlain: true,
          isFlat: true,
        },
        ...pair({
          outline: 'M125 94C119 98 116 106 113 118L131 138L150 120C138 116 130 108 125 94',
          seams: 'M116 117L131 134L147 120',
        }),
      ),
    ],
    buttons: isBack ? undefined : 'M150 140h0M150 176h0M150 212h0M150 248h0M150 284h0M150 320h0',
    buttonSize: 3.6,
    frame,
    detail: [92, 82, 116],
  }),
  'shirt-band': isBack => ({
    pieces: [
      ...when(!isBack, neckBack),
      ...sleeves,
      { outline: whole(tails), ...body, seams: isBack ? yoke : 'M143 122L143 220L157 220L157 122' },
      ...cuffs,
      {
        outline: isBack
          ? whole('M150 96C140 96 130 97 124 98L121 108C130 113 140 114 150 114')
          : whole('M150 120C138 118 130 111 124 100L117 104C124 119 136 128 150 130'),
        isPlain: true,
        isFlat: true,
      },
    ],
    buttons: isBack ? undefined : 'M150 142h0M150 166h0M150 190h0M150 212h0',
    buttonSize: 3.6,
    frame,
    detail: [92, 82, 116],
  }),
  'shirt-bow': isBack => ({
    pieces: [
      ...sleeves,
      { outline: whole(backTorso), ...body },
      ...cuffs,
      { ...backCollar, seams: '', folds: [[122, 108, 178, 108, -3, 5]] },
      ...when(
        !isBack,
        {
          outline: 'M146 122C138 160 132 204 122 252C130 256 138 256 143 253C149 210 153 160 154 124Z',
          folds: [[148, 126, 132, 252, 2, 6]],
          lights: [[152, 140, 140, 250, 1, 5]],
        },
        {
          outline: 'M150 122C158 156 166 186 181 224C175 231 168 235 161 236C152 196 148 160 146 124Z',
          folds: [[152, 128, 172, 230, -2, 6]],
        },
        ...pair({
          outline: 'M148 118C134 98 108 97 100 107C95 120 102 138 114 141C130 142 142 132 148 122',
          folds: [
            [148, 119, 108, 122, -3, 5],
            [147, 121, 116, 136, -1, 4],
          ],
          lights: [[136, 109, 104, 112, -2, 6]],
        }),
        {
          outline:
            'M142 110C146 107 154 107 158 110C160 118 160 124 158 130C154 133 146 133 142 130C140 124 140 118 142 110',
          folds: [[147, 109, 147, 131, 1, 3]],
        },
      ),
    ],
    frame: [16, 20, 268],
    detail: [84, 80, 132],
  }),
}

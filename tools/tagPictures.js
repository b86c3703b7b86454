/** Draws the tags that a return's photos show, in public/assets/images: `npm run icons`. */
import { writeFileSync } from 'node:fs'
import { createCanvas, GlobalFonts, Path2D } from '@napi-rs/canvas'

const folder = new URL('../public/assets/images/', import.meta.url)
const fonts = new URL('../node_modules/@expo-google-fonts/roboto/', import.meta.url)
// Text finds these fonts by the names given here, so both must be registered before the first
// `draw` runs.
GlobalFonts.registerFromPath(new URL('400Regular/Roboto_400Regular.ttf', fonts).pathname, 'Regular')
GlobalFonts.registerFromPath(new URL('500Medium/Roboto_500Medium.ttf', fonts).pathname, 'Medium')

const ink = '#262626'
const cloth = '#5f6a60'

/**
 * `paint` gets only the three helpers and paints in order: later shapes cover earlier ones. The
 * file is written once it returns.
 */
function draw(name, paint) {
  const canvas = createCanvas(640, 480)
  const context = canvas.getContext('2d')
  context.fillStyle = '#ece4d8'
  context.fillRect(0, 0, 640, 480)
  // With `evenodd`, a shape inside another cuts a hole and a third one inside that is solid again.
  // `squareCode` relies on this; shapes that overlap in one path would cancel out.
  const fill = (color, path) => {
    context.fillStyle = color
    context.fill(new Path2D(path), 'evenodd')
  }
  const line = (color, width, path) => {
    context.strokeStyle = color
    context.lineWidth = width
    context.lineCap = context.lineJoin = 'round'
    context.stroke(new Path2D(path))
  }
  // `x` is the middle of the text and `y` its baseline. The colour is set each time because `fill`
  // leaves its own behind.
  const write = (text, x, y, font = '18px Regular') => {
    context.fillStyle = ink
    context.font = font
    context.textAlign = 'center'
    context.fillText(text, x, y)
  }
  paint({ fill, line, write })
  writeFileSync(new URL(name, folder), canvas.toBuffer('image/png'))
}

/** Bars and a square code, as on any shop's tag. */
const bars = (x, y, height) =>
  [0, 5, 12, 16, 24, 29, 33, 42, 47, 54, 59, 66, 74, 78, 84, 93, 98, 103, 111, 116]
    .map((step, index) => `M${x + step} ${y}h${index % 3 ? 2 : 4}v${height}h-${index % 3 ? 2 : 4}Z`)
    .join('')
function squareCode(x, y, size) {
  // Three nested squares of 7, 5 and 3 cells: at size 5 a ring of 35 pixels with a core of 15.
  const corner = (left, top) =>
    `M${left} ${top}h${size * 7}v${size * 7}h-${size * 7}ZM${left + size} ${top + size}v${size * 5}h${size * 5}v-${size * 5}Z` +
    `M${left + size * 2} ${top + size * 2}h${size * 3}v${size * 3}h-${size * 3}Z`
  let path = corner(x, y) + corner(x + size * 11, y) + corner(x, y + size * 11)
  for (let row = 0; row < 18; row++) {
    for (let column = 0; column < 18; column++) {
      // Each corner takes 7 cells plus an empty one towards the middle, hence 8 and 9 as limits in
      // a grid of 18.
      const isCorner = (row < 8 && (column < 8 || column > 9)) || (row > 9 && column < 8)
      // A fixed rule keeps the picture the same on every run. In row 0, column 8 gives 40 and
      // stays empty; column 9 gives 45 and is filled.
      if (!isCorner && (row * 7 + column * 5 + row * column) % 3 === 0) {
        path += `M${x + column * size} ${y + row * size}h${size}v${size}h-${size}Z`
      }
    }
  }
  return path
}

// A card that hangs from a sleeve by a string.
draw('return-receipt.png', ({ fill, line, write }) => {
  fill(cloth, 'M0 0H250L205 190 0 240Z')
  fill('#4f5950', 'M205 190 0 240V222L209 173Z')
  line('#8a7a66', 4, 'M196 186C230 250 300 20 392 92')
  fill('#d8cab6', 'M312 70H492L512 92V440H296V92Z')
  fill('#fff', 'M304 62H484L504 84V432H284V84Z')
  // The hole is a spot in the background's colour. Its arc ends 0.1 beside its start, since an arc
  // between equal points draws nothing.
  fill('#ece4d8', 'M394 82a10 10 0 1 0 .1 0Z')
  // The card has covered the string's end, so a bit of it is drawn again inside the hole.
  line('#8a7a66', 4, 'M392 92 396 88')
  write('VELMORA', 394, 146, '28px Medium')
  write('Платье', 394, 182)
  write('Размер 46', 394, 208)
  fill(ink, squareCode(349, 228, 5))
  fill(ink, bars(334, 340, 46))
  write('2 000123 456784', 394, 410, '15px Regular')
})

// A ribbon in a seam, with the signs for washing and ironing.
draw('return-tag.png', ({ fill, line, write }) => {
  fill(cloth, 'M0 0H640V130H0Z')
  fill('#4f5950', 'M0 112H640V130H0Z')
  // The last stitch starts at 632 and runs over the edge at 640, so the seam seems to go on.
  line('#c9d0ca', 3, Array.from({ length: 27 }, (_, index) => `M${8 + index * 24} 100h12`).join(''))
  fill('#d8cab6', 'M220 130H436V446H220Z')
  fill('#fff', 'M212 130H428V438H212Z')
  write('VELMORA', 320, 176, '26px Medium')
  write('Хлопок 95 %', 320, 222)
  write('Эластан 5 %', 320, 248)
  write('Размер 46', 320, 284)
  line('#dcdcdc', 2, 'M236 306H404')
  const signs = [
    'M240 334l6 30h30l6-30M240 338q10 8 21 0t21 0', // a tub
    'M300 364h42l-6-22h-16q-18 2-20 22ZM322 342v-8h-14', // an iron
    'M361 334h32v32h-32ZM361 334l32 32M393 334l-32 32', // no drying in a machine
  ]
  // Each sign starts with an absolute `M`, so they can be joined without shifting one another.
  line(ink, 3, signs.join(''))
  write('30°', 261, 359, '14px Regular')
  write('Сделано в России', 320, 410, '16px Regular')
})

/*
 * Turns a picture's name into an SVG of a shop, choosing one of three scenes by the part before
 * the hyphen. The digits of the part after it become a seed that fixes the colours or the layout,
 * so one name gives the same picture each time. Shapes are joined as text, and later ones cover
 * earlier ones.
 */
import { drawWords } from './drawWords'

/**
 * The seed's remainder picks from these lists, so adding, removing or moving a colour repaints
 * shops that already have a code.
 */
const walls = ['#8d8378', '#6f7a78', '#a3876f', '#5f6670', '#9a8f80']
const clothes = ['#27364f', '#b8552f', '#56684f', '#d9cdbb', '#6d2f3c', '#8a8d91']

const svg = (width: number, height: number, content: string) =>
  `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${width} ${height}" width="${width}" height="${height}">${content}</svg>`
const box = (x: number, y: number, width: number, height: number, fill: string, more = '') =>
  `<path d="M${x} ${y}h${width}v${height}h-${width}z" fill="${fill}" ${more}/>`
const word = (x: number, y: number, size: number, text: string) => drawWords(text, { x, y, size })
const row = (count: number, draw: (index: number) => string) =>
  Array.from({ length: count }, (_, i) => draw(i)).join('')

/** A piece on its hanger. */
const hanging = (x: number, y: number, length: number, fill: string) =>
  `<path d="M${x} ${y}l16 9 4 ${length}h-40l4-${length}z" fill="${fill}"/><path d="M${x} ${y}v-7" stroke="#444" stroke-width="2"/>`

/**
 * With seed 101 the wall is entry 101 % 5 = 1. The left window takes clothes 5, 0 and 1 and the
 * right one, three further on, takes 2, 3 and 4, so the six pieces all differ in colour.
 */
const front = (seed: number) =>
  svg(
    640,
    480,
    box(0, 0, 640, 480, '#cfdbe2') +
      box(40, 40, 560, 400, walls[seed % walls.length]!) +
      box(60, 70, 520, 56, '#211f1d') +
      drawWords('VELMORA', { x: 320, y: 108, size: 30, weight: 300, spacing: 0.4, fill: '#fff' }) +
      [70, 400].map(x => box(x, 150, 170, 250, '#f3ead9') + box(x, 196, 170, 3, '#444')).join('') +
      row(3, i => hanging(105 + i * 50, 206, 120 + 20 * (i % 2), clothes[(seed + i) % clothes.length]!)) +
      row(3, i => hanging(435 + i * 50, 206, 140 - 20 * (i % 2), clothes[(seed + i + 3) % clothes.length]!)) +
      box(262, 150, 116, 290, '#3a3632') +
      box(270, 158, 48, 282, '#dfe8ea') +
      box(322, 158, 48, 282, '#dfe8ea') +
      box(0, 440, 640, 40, '#9c9992'),
  )

const room = (seed: number) =>
  svg(
    640,
    480,
    box(0, 0, 640, 330, '#f1ede7') +
      box(0, 330, 640, 150, '#c8ad8d') +
      box(50, 110, 250, 4, '#444') +
      box(340, 110, 250, 4, '#444') +
      row(5, i => hanging(80 + i * 47, 122, 110 + 22 * (i % 3), clothes[(seed + i) % clothes.length]!)) +
      row(5, i => hanging(370 + i * 47, 122, 150 - 22 * (i % 3), clothes[(seed + i + 2) % clothes.length]!)) +
      box(210, 350, 220, 18, '#7a5c41') +
      box(222, 368, 12, 70, '#7a5c41') +
      box(406, 368, 12, 70, '#7a5c41') +
      row(4, i => box(232 + i * 48, 336, 40, 14, clothes[(seed + i + 1) % clothes.length]!)),
  )

const plan = (seed: number) => {
  const wall = 'stroke="#333" stroke-width="6"'
  const [left, right] = seed % 2 ? ['Мужчинам', 'Женщинам'] : ['Женщинам', 'Мужчинам']
  // The white bar at the bottom has to come after the outer wall: the wall's stroke covers y 697
  // to 703, and the bar from 694 to 708 cuts the entrance out of it.
  return svg(
    800,
    800,
    box(0, 0, 800, 800, '#fff') +
      box(60, 60, 680, 640, '#f7f5f2', wall) +
      box(60, 60, 300, 400, '#f2e3dc', wall) +
      box(440, 60, 300, 400, '#dfe6ee', wall) +
      box(60, 540, 220, 160, '#e6ecdf', wall) +
      row(4, i => box(440 + i * 75, 600, 75, 100, '#efe6f3', wall)) +
      box(340, 560, 60, 90, '#333') +
      box(340, 694, 120, 14, '#fff') +
      word(210, 270, 28, left!) +
      word(590, 270, 28, right!) +
      word(170, 630, 26, 'Детям') +
      word(590, 580, 24, 'Примерочные') +
      word(370, 545, 20, 'Касса') +
      word(400, 750, 24, 'Вход'),
  )
}
const views = { front, room, plan }

/** A shop from outside, from inside or as a plan: "front-VL101", "room-VL101", "plan-VL101". */
export function drawShop(name: string) {
  const [view, code = ''] = name.split('-')
  // A code without digits becomes `Number('')`, which is 0 and a valid seed. Only own keys count,
  // so a name such as "toString" gives undefined and not an inherited function.
  return Object.hasOwn(views, view!) ? views[view as keyof typeof views](Number(code.replace(/\D/g, ''))) : undefined
}

/** Streets stand in families: the lines of each are four times as far apart as those of the one below. */
const ratio = 4
const ground = '#f4f2ee'
const water = '#bfd9e8'
const park = '#dcebcf'
const street = '#fff'
const edge = '#e2ded6'

/** A number from 0 to 1 that is always the same for the same street or block. */
function chance(...key: number[]) {
  let hash = 2166136261
  for (const part of key) hash = Math.imul(hash ^ (part + 0x9e37), 16777619)
  hash = Math.imul(hash ^ (hash >>> 15), 2246822507)
  return ((hash ^ (hash >>> 13)) >>> 0) / 2 ** 32
}

/** Streets are no straight lines. */
const swing = (along: number) => 0.2 * Math.sin(along / 1.9) + 0.5 * Math.sin(along / 10)

/**
 * Draws a piece of a made-up town: 256 pixels of the world at that zoom. Each street keeps its place at every zoom, and
 * there are always some, however near or far one looks.
 */
export function drawTile(canvas: HTMLCanvasElement, tile: { x: number; y: number; z: number }) {
  const size = 256
  const sharpness = Math.min(window.devicePixelRatio || 1, 2)
  canvas.width = canvas.height = size * sharpness
  const pen = canvas.getContext('2d')!
  pen.scale(sharpness, sharpness)
  pen.fillStyle = ground
  pen.fillRect(0, 0, size, size)
  pen.lineCap = 'round'

  /** A unit is a tile at zoom 14, somewhat more than a kilometre. */
  const scale = size * 2 ** (tile.z - 14)
  const [left, top, span] = [(tile.x * size) / scale, (tile.y * size) / scale, size / scale]
  const toScreen = (x: number, y: number): [number, number] => [
    (x + swing(y) - left) * scale,
    (y + swing(x) - top) * scale,
  ]
  /** The middle of the tile, and how far around it streets may show, before they swing. */
  let [middleX, middleY] = [left, top]
  for (let step = 0; step < 9; step++) {
    ;[middleX, middleY] = [left + span / 2 - swing(middleY), top + span / 2 - swing(middleX)]
  }
  const reach = span * 0.75
  const known = new Map<string, number>()
  /** Where the street with that number runs: somewhere between the next larger ones. */
  function lineAt(family: number, number: number): number {
    if (family > 5) return number * ratio ** family
    const key = `${family} ${number}`
    let line = known.get(key)
    if (line === undefined) {
      const larger = Math.floor(number / ratio)
      const [before, after] = [lineAt(family + 1, larger), lineAt(family + 1, larger + 1)]
      const place = number - larger * ratio
      line = before + ((after - before) * (place && place + 0.4 * (chance(family, number) - 0.5))) / ratio
      known.set(key, line)
    }
    return line
  }
  /** The streets that cross the tile, and the one before them. */
  function numbers(middle: number, family: number): number[] {
    const [from, to] = [middle - reach, middle + reach]
    const candidates =
      family > 5
        ? Array.from(
            { length: Math.ceil((to - from) / ratio ** family) + 1 },
            (_, i) => Math.floor(from / ratio ** family) + i,
          )
        : numbers(middle, family + 1).flatMap(larger => [0, 1, 2, 3].map(place => larger * ratio + place))
    return candidates.filter(number => lineAt(family, number + 1) >= from && lineAt(family, number) <= to)
  }

  function trace(points: [number, number][]) {
    pen.beginPath()
    for (const point of points) pen.lineTo(...toScreen(...point))
  }
  const between = (from: number, to: number) => Array.from({ length: 9 }, (_, step) => from + ((to - from) * step) / 8)
  function stroke(color: string, width: number) {
    pen.strokeStyle = color
    pen.lineWidth = width
    pen.stroke()
  }

  const smallest = Math.ceil(Math.log(30 / scale) / Math.log(ratio))
  const blocks = smallest + 1
  const isPark = (column: number, row: number) => chance(blocks, column, row) < 0.09
  const columns = numbers(middleX, blocks)
  const rows = numbers(middleY, blocks)

  for (const column of columns) {
    for (const row of rows) {
      const [x, nextX] = [lineAt(blocks, column), lineAt(blocks, column + 1)]
      const [y, nextY] = [lineAt(blocks, row), lineAt(blocks, row + 1)]
      if (isPark(column, row)) {
        trace([
          ...between(x, nextX).map((at): [number, number] => [at, y]),
          ...between(y, nextY).map((at): [number, number] => [nextX, at]),
          ...between(nextX, x).map((at): [number, number] => [at, nextY]),
          ...between(nextY, y).map((at): [number, number] => [x, at]),
        ])
        pen.fillStyle = park
        pen.fill()
        continue
      }
      // Small streets end at the next large one, and some are missing.
      for (let number = 1; number < ratio; number++) {
        if (chance(column, row, number) < 0.8) {
          const at = lineAt(smallest, column * ratio + number)
          trace(between(y, nextY).map(along => [at, along]))
          stroke(street, 2.5)
        }
        if (chance(row, column, number) < 0.6) {
          const at = lineAt(smallest, row * ratio + number)
          trace(between(x, nextX).map(along => [along, at]))
          stroke(street, 2.5)
        }
      }
    }
  }

  // A river every seventy units, under the large streets; from far away they would be stripes.
  const rivers = scale > 3 ? (top + span) / 70 + 1 : Number.NEGATIVE_INFINITY
  for (let river = Math.floor(top / 70) - 1; river <= rivers; river++) {
    const step = Math.max(span / 16, 0.05)
    pen.beginPath()
    for (let x = left - step; x <= left + span + step; x += step) {
      const y = river * 70 + 31 + 3.2 * Math.sin(x / 6.5) + 1.4 * Math.sin(x / 2.3 + river)
      pen.lineTo((x - left) * scale, (y - top) * scale)
    }
    stroke(water, Math.max(2, 0.3 * scale))
  }

  for (const [family, width] of [
    [blocks, 5],
    [blocks + 1, 9],
  ] as const) {
    for (const [color, extra] of [
      [edge, 1.5],
      [street, 0],
    ] as const) {
      const along = (middle: number) => Array.from({ length: 25 }, (_, step) => middle - reach + (reach * step) / 12)
      for (const number of numbers(middleX, family)) {
        trace(along(middleY).map(y => [lineAt(family, number), y]))
        stroke(color, width + extra)
      }
      for (const number of numbers(middleY, family)) {
        trace(along(middleX).map(x => [x, lineAt(family, number)]))
        stroke(color, width + extra)
      }
    }
  }
}

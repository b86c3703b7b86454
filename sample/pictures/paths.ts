/** Garments are drawn on a sheet of 300 by 450 whose middle line is x = 150. */
const middle = 150

type Point = [x: number, y: number]
/** The points that a segment leads through: one for a line, three for a curve. */
type Segment = Point[]

/** Reads a path of "M", "L" and "C" with absolute coordinates. */
function readPath(path: string) {
  const segments: Segment[] = []
  for (const [, command, text] of path.matchAll(/([MLC])([^MLC]*)/g)) {
    const numbers = text.match(/-?[\d.]+/g)!.map(Number)
    const points = Array.from(
      { length: numbers.length / 2 },
      (_, index): Point => [numbers[2 * index], numbers[2 * index + 1]],
    )
    const size = command === 'C' ? 3 : 1
    for (let at = 0; at < points.length; at += size) segments.push(points.slice(at, at + size))
  }
  return segments
}

const write = (segments: Segment[]) =>
  segments
    .map(
      points =>
        (points.length === 3 ? 'C' : 'L') +
        points
          .flat()
          .map(number => Math.round(number * 10) / 10)
          .join(' '),
    )
    .join('')

/** The same line on the other side of the middle. */
export const mirror = (path: string) =>
  path.replace(/(-?[\d.]+) (-?[\d.]+)/g, (_, x, y) => `${Math.round(20 * middle - 10 * x) / 10} ${y}`)
/** The same line elsewhere. */
export const shift = (path: string, right: number, down: number) =>
  path.replace(/(-?[\d.]+) (-?[\d.]+)/g, (_, x, y) => `${Number(x) + right} ${Number(y) + down}`)

/** A line and its reflection. */
export const both = (path: string) => path + mirror(path)

/** Closes an outline that is given from the top to the bottom on the left side only. */
export function whole(path: string) {
  const left = readPath(path)
  const points = left.map(segment => segment.at(-1)!)
  const right = left
    .slice(1)
    .map((segment, index) =>
      [...segment.slice(0, -1).reverse(), points[index]].map(([x, y]): Point => [2 * middle - x, y]),
    )
    .reverse()
  const [x, y] = points.at(-1)!
  return `M${points[0].join(' ')}${write(left.slice(1))}L${2 * middle - x} ${y}${write(right)}Z`
}

/**
 * A soft fold of cloth between two points, broadest in the middle. It bends to its left side, or with `bend` below 0 to
 * its right.
 */
export type Fold = [x: number, y: number, toX: number, toY: number, bend?: number, breadth?: number]

export const mirrorFolds = (folds: Fold[]) =>
  folds.map(([x, y, toX, toY, bend = 0, breadth]): Fold => [2 * middle - x, y, 2 * middle - toX, toY, -bend, breadth])
/** Folds and their reflections. */
export const bothFolds = (...folds: Fold[]) => [...folds, ...mirrorFolds(folds)]

export const writeFolds = (folds: Fold[]) =>
  folds
    .map(([x, y, toX, toY, bend = 0, breadth = 6]) => {
      const length = Math.hypot(toX - x, toY - y)
      const aside = (by: number) => [
        Math.round((x + toX) / 2 + ((toY - y) / length) * 2 * by),
        Math.round((y + toY) / 2 - ((toX - x) / length) * 2 * by),
      ]
      return `M${x} ${y}Q${aside(bend + breadth / 2).join(' ')} ${toX} ${toY}Q${aside(bend - breadth / 2).join(' ')} ${x} ${y}`
    })
    .join('')

export type Position = [latitude: number, longitude: number]
/** In pixels, to the right and down. */
export type Pixels = [x: number, y: number]

const { PI } = Math
const worldSize = (zoom: number) => 256 * 2 ** zoom

/** Where a place lies on a map of the whole world at that zoom. */
export function toPixels([latitude, longitude]: Position, zoom: number): Pixels {
  const height = Math.asinh(Math.tan((latitude * PI) / 180)) / PI
  return [((longitude + 180) / 360) * worldSize(zoom), ((1 - height) / 2) * worldSize(zoom)]
}

function toPosition([x, y]: Pixels, zoom: number): Position {
  const height = 1 - (2 * y) / worldSize(zoom)
  return [(Math.atan(Math.sinh(height * PI)) * 180) / PI, (x / worldSize(zoom)) * 360 - 180]
}

/** The place that lies so far away on the screen. */
export function moveBy(position: Position, zoom: number, [right, down]: Pixels): Position {
  const [x, y] = toPixels(position, zoom)
  return toPosition([x + right, y + down], zoom)
}

/** Centre and zoom that show all the places in a box of that size. */
export function fitPlaces(positions: Position[], [width, height]: Pixels): { center: Position; zoom: number } {
  const pixels = positions.map(position => toPixels(position, 0))
  const [xs, ys] = [pixels.map(([x]) => x), pixels.map(([, y]) => y)]
  const [left, right, top, bottom] = [Math.min(...xs), Math.max(...xs), Math.min(...ys), Math.max(...ys)]
  const zoom = Math.floor(Math.log2(Math.min(width / (right - left), height / (bottom - top))))
  return { center: toPosition([(left + right) / 2, (top + bottom) / 2], 0), zoom: Math.min(zoom, 21) }
}

/** From this zoom on, each place shows by itself. */
const closeZoom = 17
/** Nearer than this, two pins cover each other. */
export const pinSize = 44

/** Places whose pins would cover each other, joined. Those at one and the same place stay together at every zoom. */
export function groupNear<Place extends { position: Position }>(places: Place[], zoom: number): Place[][] {
  const reach = zoom < closeZoom ? pinSize : 0
  const cells = new Map<string, { at: Pixels; group: Place[] }[]>()
  const groups: Place[][] = []
  for (const place of places) {
    const at = toPixels(place.position, zoom)
    const [column, row] = [Math.floor(at[0] / pinSize), Math.floor(at[1] / pinSize)]
    const around = [-1, 0, 1].flatMap(x => [-1, 0, 1].flatMap(y => cells.get(`${column + x} ${row + y}`) ?? []))
    const near = around.find(other => Math.hypot(other.at[0] - at[0], other.at[1] - at[1]) <= reach)
    if (near) near.group.push(place)
    else {
      const group = [place]
      groups.push(group)
      const key = `${column} ${row}`
      cells.set(key, [...(cells.get(key) ?? []), { at, group }])
    }
  }
  return groups
}

export const isOnePlace = (places: { position: Position }[]) =>
  new Set(places.map(({ position }) => String(position))).size < 2

/*
 * Checks the map's arithmetic with places around Moscow: the fitting zoom, shifts in pixels and
 * the joining of near pins.
 */
import { expect, test } from 'vitest'
import { fitPlaces, groupNear, moveBy, type Position, toPixels } from './places'

const moscow: Position = [55.75, 37.62]
const at = (...positions: Position[]) => positions.map(position => ({ position }))

test('places fit into the box, and not into one at the next zoom', () => {
  const places: Position[] = [[55.9, 37.4], [55.6, 37.8], moscow]
  const { center, zoom } = fitPlaces(places, [400, 300])
  // Distance from the centre as a share of half the box, 200 × 150 pixels: 1 is the very edge.
  const farthest = (zoom: number) =>
    places.map(place => {
      const [[x, y], [middleX, middleY]] = [toPixels(place, zoom), toPixels(center, zoom)]
      return Math.max(Math.abs(x - middleX) / 200, Math.abs(y - middleY) / 150)
    })
  expect(Math.max(...farthest(zoom))).toBeLessThanOrEqual(1)
  expect(Math.max(...farthest(zoom + 1))).toBeGreaterThan(1)
  // A single place has no extent, so the division gives Infinity and the upper limit of fitPlaces
  // decides.
  expect(fitPlaces([moscow], [400, 300]).zoom).toBeGreaterThan(14)
})

test('a hundred pixels on the screen are a hundred pixels on the map', () => {
  const [x, y] = toPixels(moscow, 14)
  const [movedX, movedY] = toPixels(moveBy(moscow, 14, [-100, 30]), 14)
  expect([movedX - x, movedY - y].map(Math.round)).toEqual([-100, 30])
})

test('near pins join until the map is close enough', () => {
  // The gaps of 30 and 90 pixels hold at zoom 12 and double with each zoom: at 9 the wider one is
  // about 11, at 14 the narrower one is 120. The last place repeats the first, so these two never
  // part.
  const places = at(moscow, moveBy(moscow, 12, [30, 0]), moveBy(moscow, 12, [90, 0]), moscow)
  const sizes = (zoom: number) => groupNear(places, zoom).map(group => group.length)
  expect(sizes(9)).toEqual([4])
  expect(sizes(12)).toEqual([3, 1])
  expect(sizes(14)).toEqual([2, 1, 1])
  expect(sizes(18)).toEqual([2, 1, 1])
})

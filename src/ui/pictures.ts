/*
 * Draws line pictures as SVG from path data alone. Each component passes one or more paths to a
 * shared helper, which sets them in a 60 by 60 box and strokes them in the text colour of the
 * place they stand in. The components keep no state, and those in a circle share one ring.
 */
import { type FunctionalComponent, h } from 'vue'

// Pictures that say nothing a text beside them doesn't, in strokes as thin as the icons'.
const draw = (...paths: string[]) =>
  h(
    'svg',
    {
      'aria-hidden': true,
      width: 60,
      height: 60,
      viewBox: '0 0 60 60',
      fill: 'none',
      stroke: 'currentColor',
      'stroke-width': 1.2,
      'stroke-linecap': 'round',
      'stroke-linejoin': 'round',
    },
    paths.map(d => h('path', { d })),
  )

/**
 * Two half circles of radius 29 around the middle, 30 30. With half the stroke, 0.6, the ring
 * reaches 29.6 and so stays inside the box; a larger radius would be cut at the edges.
 */
const circle = 'M59 30a29 29 0 1 1-58 0 29 29 0 0 1 58 0Z'
const truck =
  'M17.5 39.5H12V20h23v19.5H25.5M35 25h7l6 7v7.5h-3.5M36.5 39.5H35M25.5 39.5a4 4 0 1 1-8 0 4 4 0 0 1 8 0ZM44.5 39.5a4 4 0 1 1-8 0 4 4 0 0 1 8 0Z'
const hanger =
  'M26.5 21a3.5 3.5 0 1 1 5 3.2c-1 .5-1.5 1.2-1.5 2.3V28M30 28 13.5 38.8c-1.7 1.2-.9 3.2 1 3.2h31c1.9 0 2.7-2 1-3.2L30 28Z'
const box = 'M30 15 44.5 22.5v16L30 46l-14.5-7.5v-16L30 15ZM15.5 22.5 30 30l14.5-7.5M30 30v16M22.7 18.7l14.5 7.6V32'

/**
 * The shield and its tick are two paths. A small "m" that opens a path counts from the corner of
 * the box, not from the path before it.
 */
export const IconGuarantee: FunctionalComponent = () =>
  draw('M30 8c5.5 4 11.5 6 18 6v15c0 11-7 19-18 23-11-4-18-12-18-23V14c6.5 0 12.5-2 18-6Z', 'm21.5 30 6 6 11.5-12')
export const IconTruckInCircle: FunctionalComponent = () => draw(circle, truck)
export const IconHangerInCircle: FunctionalComponent = () => draw(circle, hanger)
export const IconBoxInCircle: FunctionalComponent = () => draw(circle, box)
/**
 * Drawn larger than the truck in the circle, with wheels of 5.5 instead of 4, as no ring takes up
 * room here. The body's outline leaves gaps where the wheels stand.
 */
export const IconTruck: FunctionalComponent = () =>
  draw(
    'M13 43.5H5V15h33v28.5H24M38 22.5h10l8.5 10v11H53M42 43.5h-4M24 43.5a5.5 5.5 0 1 1-11 0 5.5 5.5 0 0 1 11 0ZM53 43.5a5.5 5.5 0 1 1-11 0 5.5 5.5 0 0 1 11 0Z',
  )
export const IconStar: FunctionalComponent = () =>
  draw('m30 10 6 13.2 14.4 1.6-10.7 9.7 3 14.2L30 41.5l-12.7 7.2 3-14.2L9.6 24.8 24 23.2 30 10Z')
export const IconShirt: FunctionalComponent = () =>
  draw('M22 11 9.5 17 14 28l5-2v23h22V26l5 2 4.5-11L38 11c-1.5 3.7-4.3 5.5-8 5.5S23.5 14.7 22 11Z')
export const IconBox: FunctionalComponent = () =>
  draw('M30 6 54 18v24L30 54 6 42V18L30 6ZM6 18l24 12 24-12M30 30v24M18 12l24 12v9')
export const IconCard: FunctionalComponent = () => draw('M7 14h46v32H7ZM7 23h46M13 37h12')
export const IconAtelier: FunctionalComponent = () =>
  draw(
    'm20 39 22-31M40 39 18 8M23.5 44a6.5 6.5 0 1 1-13 0 6.5 6.5 0 0 1 13 0ZM49.5 44a6.5 6.5 0 1 1-13 0 6.5 6.5 0 0 1 13 0Z',
  )
export const IconShop: FunctionalComponent = () =>
  draw(
    'M8 24v27h44V24M8 24 13 9h34l5 15M8 24a5.5 5.5 0 0 0 11 0 5.5 5.5 0 0 0 11 0 5.5 5.5 0 0 0 11 0 5.5 5.5 0 0 0 11 0M8 24h44M24 51V35h12v16',
  )

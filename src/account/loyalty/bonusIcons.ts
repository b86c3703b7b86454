/*
 * Draws the small icons that stand beside bonuses, as components without state.
 */
import { type FunctionalComponent, h } from 'vue'

/**
 * Parts are painted in the order given, later ones on top. Screen readers skip the icon, so its
 * meaning has to be in the text nearby.
 */
const draw = (...parts: [element: string, attributes: object][]) =>
  h(
    'svg',
    { 'aria-hidden': true, width: 18, height: 18, viewBox: '0 0 18 18', fill: 'none' },
    parts.map(([element, attributes]) => h(element, attributes)),
  )

export const BonusCounterIcon: FunctionalComponent<{ color?: string }> = ({ color = '#E0E0E0' }) =>
  draw(
    ['circle', { cx: 9, cy: 9, r: 9, fill: color }],
    ['path', { d: 'M10 3 5 10h3.5L8 15l5-7H9.5L10 3Z', fill: '#fff' }],
  )

/** Shown when there are no bonuses. */
export const ZeroBonusIcon: FunctionalComponent = () =>
  draw(['path', { d: 'M17 9A8 8 0 1 1 1 9a8 8 0 0 1 16 0ZM5 9h8', stroke: '#B3B3B3', 'stroke-width': 1.5 }])

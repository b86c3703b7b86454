/*
 * Checks which steps make up the way of an order and which one counts as the current one, with and
 * without places reported by a carrier.
 */
import { expect, test } from 'vitest'
import { checkIsStatusActive, orderStatusesTree } from './orderTracker'

const status_history = ['pending', 'assembly', 'collected', 'shipped_to_dc'].map(status => ({
  status,
  label: `Шаг ${status}`,
  date: '05.03.2024',
  time: '10:00',
}))
const progressdetail = [{ activity: 'Принят' }, { activity: 'В пути' }, { activity: 'Вручён' }]
/**
 * Its status equals the last entry of the history, so without a carrier the step at index 3 is
 * active.
 */
const order = { status: 'shipped_to_dc', status_history }

// The three places replace the last of four states, which makes 3 + 3 = 6 steps with 'В пути' at
// index 4. An index of -1 means that no step is active.
test.for([
  ['the order’s own states', order, { progressdetail: [] }, ['pending', 'assembly', 'collected', 'shipped_to_dc'], 3],
  [
    'the carrier’s checkpoints for the last state',
    order,
    { status: 'В пути', progressdetail },
    ['pending', 'assembly', 'collected', 'Принят', 'В пути', 'Вручён'],
    4,
  ],
  [
    'the carrier alone',
    { status: 'shipped', status_history: [] },
    { status: 'Принят', progressdetail },
    ['Принят', 'В пути', 'Вручён'],
    0,
  ],
  ['nothing', { status: 'pending', status_history: [] }, { progressdetail: [] }, [], -1],
] as const)('the way of an order shows %s', ([, order, tracking, names, active]) => {
  // `as const` makes the table's arrays readonly, so they are copied into ordinary ones for the
  // functions' parameters.
  const known = { ...order, status_history: [...order.status_history] }
  const carrier = { ...tracking, progressdetail: [...tracking.progressdetail] }
  const steps = orderStatusesTree(known, carrier)
  expect(steps.map(({ activity, status }) => activity ?? status)).toEqual(names)
  expect(steps.findIndex(step => checkIsStatusActive(step, known, carrier))).toBe(active)
})

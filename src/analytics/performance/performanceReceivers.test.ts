/*
 * Plays marks with chosen times through the performance receivers and checks what is posted to the
 * storefront. The tests open an app, report starts and ends, wait until the observer has passed on
 * the measures, and only then call `getEvents`. The wait matters: a measure that reaches the
 * plugin after the post would stay in its list for the next one.
 */
import { openApp } from '@tests/openApp'
import { beforeEach, expect, test, vi } from 'vitest'
import { performanceReceivers } from './performanceReceivers'

const { perfMarkStart, perfMarkEnd, perfTrackExternal } = performanceReceivers
const page = 'https://shop.example/cart?token=secret&step=2'
/**
 * Timings are sent at most every ten seconds. So `getEvents` moves the clock and reports one more, which takes all
 * others along.
 */
async function openMeasuringApp() {
  const { storefront } = await openApp()
  // Kept because the spy below replaces `performance.now`; calling that inside the spy would
  // recurse without end.
  const { now } = performance
  return {
    async getEvents() {
      const later = vi.spyOn(performance, 'now').mockImplementation(() => now.call(performance) + 10_001)
      await perfTrackExternal({ name: 'last', startTime: 0 }, 0, page)
      later.mockRestore()
      const isPosted = async () => expect(await storefront.getCalls('/api/ext/bx-metrics')).toHaveLength(1)
      await vi.waitFor(isPosted)
      const [{ body }] = await storefront.getCalls('/api/ext/bx-metrics')
      return (body as { eventList: Record<string, unknown>[] }).eventList.filter(({ name }) => name !== 'last')
    },
  }
}
// Marks live in the global `performance` object, where a start left by an earlier test would win
// over a new one of the same name.
beforeEach(() => performance.clearMarks())
/** Observers are told of a measure a little later. */
const observed = () => new Promise(resolve => setTimeout(resolve, 20))

test('a step is measured by the times at which it was told, and posted with others', async () => {
  const { getEvents } = await openMeasuringApp()
  await perfMarkStart({ key: 'productLoad', uniqId: 'dress' }, 1000)
  await perfMarkStart({ key: 'productLoad', uniqId: 'dress' }, 1500)
  await perfMarkEnd({ key: 'productLoad', uniqId: 'dress' }, 1750.4, page)
  // There is no start mark and no `startTime`, so nothing is measured.
  await perfMarkEnd({ key: 'withoutStart' }, 1800, page)
  await perfMarkEnd({ key: 'categoryLoad', startTime: 0, endTime: 900 }, 2000, page)
  await observed()

  const events = await getEvents()
  // The observer's list is sorted by start, so `categoryLoad` (0) comes before `productLoad`
  // (1000), though it was told later. 1750.4 - 1000 is rounded to 750.
  expect(events.map(({ name, duration }) => [name, duration])).toEqual([
    ['categoryLoad', 900],
    ['productLoad', 750],
  ])
  expect(events[1]).toMatchObject({
    eventUniqId: 'dress',
    '@timestamp': Math.floor((performance.timeOrigin + 1750.4) / 1000) * 1000,
    routePath: '/cart',
    location: 'https://shop.example/cart?step=2',
    mobileAppOsType: 'web',
  })
})

test('a step that failed ends the mark of the one that began', async () => {
  const { getEvents } = await openMeasuringApp()
  await perfMarkStart({ key: 'placeOrderOfflinePayment' }, 100)
  await perfMarkEnd({ key: 'validationFailedPlaceOrder', defaultStartName: 'placeOrderOfflinePayment' }, 160, page)
  // The failed step ran from 100 to 160 and cleared the start mark, so this end finds none and
  // yields no event.
  await perfMarkEnd({ key: 'placeOrderOfflinePayment' }, 200, page)
  await observed()
  expect(await getEvents()).toMatchObject([{ name: 'validationFailedPlaceOrder', duration: 60 }])
})

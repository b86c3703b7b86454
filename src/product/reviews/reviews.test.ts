/*
 * Drives the reviews block through slow and failing calls, and checks that the marked page and the
 * shown list agree throughout. openReviews loads the first page into the store, mounts the block
 * on it and hands out small helpers that read or press what a customer sees. The last test checks
 * the choice of the fit verdict without the app.
 */
import { openApp } from '@tests/openApp'
import { expect, test } from 'vitest'
import { caseProduct } from '../../../sample/assortment/cases'
import type { Fault } from '../../../sample/Shop'
import DesktopProductReviews from './DesktopProductReviews.vue'
import { getFitToSize } from './getFitToSize'

const { record: product } = caseProduct('manyReviews')
const path = `/api/ext/bx-review/load/${product.id}`

async function openReviews(...faults: Fault[]) {
  const app = await openApp({ faults })
  const { store, mount } = app
  const load = () =>
    store.dispatch('reviews/loadReviewsList', { productId: product.id, productArticule: product.product_articule })
  // A first load that fails must not end the test here: the block is mounted anyway, to show the
  // failure.
  await load().catch(() => {})
  const block = mount(DesktopProductReviews, { props: { product } })
  const press = (text: string) =>
    block
      .findAll('.page-switcher button')
      .find(button => button.text() === text)!
      .trigger('click')
  const marked = () => block.find('.page-switcher [aria-current]').text()
  const first = () => block.find('article').text()
  return { ...app, block, press, marked, first }
}

test('the page that is marked is the one that shows, also when calls are slow or fail', async () => {
  const { store, storefront, block, press, marked, first } = await openReviews()
  const texts = [first()]
  await press('2')
  await expect.poll(marked).toBe('2')
  expect(texts).not.toContain(first())
  texts.push(first())

  // Only one call is slowed down, so the answer for page 3 can come after the one for page 5.
  await storefront.addFault({ path, do: 'delay', ms: 100, times: 1 })
  await Promise.all([press('3'), press('5')])
  await expect.poll(marked).toBe('5')
  // Longer than the delay of 100 ms, so the late answer has had its chance to move the mark.
  await new Promise(resolve => setTimeout(resolve, 150))
  expect(marked()).toBe('5')
  // One update for page 2 and one for page 5: the overtaken page 3 reports none.
  expect(block.emitted('review-list-was-updated')).toHaveLength(2)
  // Pages hold 10 reviews, so these 7 are the rest on the last page.
  expect(block.findAll('article')).toHaveLength(7)

  const last = first()
  await storefront.addFault({ path, do: 'fail' })
  await press('4')
  await expect
    .poll(() => store.getters['notification/notifications'].at(-1)?.message)
    .toBe('Не удалось загрузить отзывы')
  expect([marked(), first()]).toEqual(['5', last])
})

test('reviews that did not load say so, and load at the next attempt', async () => {
  const { block } = await openReviews({ path, do: 'fail', times: 1 })
  expect(block.find('[data-testid=loadFailure]').text()).toContain('Отзывы не загрузились')
  // With no list loaded, the rating comes from the product itself.
  expect(block.text()).toContain('4.20')
  await block.find('[data-testid=loadFailure] button').trigger('click')
  await expect.poll(() => block.findAll('article').length).toBe(10)
})

test('of equal verdicts on the fit the first one counts, and those without a name never do', () => {
  const verdicts = [
    { option_id: '', value: 90 },
    { option_id: 'Маломерит', value: 45 },
    { option_id: 'Большемерит', value: 45 },
  ]
  // The 90 has no name and drops out. The highest value left is 45, and the search from the start
  // meets "Маломерит" first.
  expect(getFitToSize(verdicts).maxReleventFilteredFitToSize?.option_id).toBe('Маломерит')
  expect(getFitToSize([])).toEqual({ filteredFitToSize: [], maxReleventFilteredFitToSize: undefined })
})

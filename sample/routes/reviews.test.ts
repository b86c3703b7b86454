/*
 * Follows one received product from the list of things waiting for a review to its public page. It
 * logs in, tries uploads that must fail, writes one review and then moves the storefront's clock
 * until the review is shown. The steps depend on each other: the counts taken before writing are
 * the base for the later checks.
 */
import { openShop } from '@tests/openShop'
import { expect, test } from 'vitest'
import type { Customer } from '@/data/records/customer'
import type { ReviewsGeneralInfo } from '@/data/records/review'

interface Statuses {
  total_count: number
  review_list: { product_id: number; product_size: string; product_idfmc: string; detail?: string }[]
}

test('what a customer has received can be reviewed once; the product shows it a minute later', async () => {
  const { call, storefront, url } = openShop()
  const login = { username: '79000000001', password: 'velmora-1' }
  const me = await call<Customer>('/api/ext/bx-user/login-by-phone', { body: login })
  const token = me.extension_attributes!.login_token
  // Without review_exists this lists what still waits for a review; with 1 it lists what already
  // has one.
  const getThings = (query = '') =>
    call<Statuses>(`/api/ext/bx-review/review-statuses?page=1&page_size=10${query}`, { token })
  const [waiting, reviewed] = [await getThings(), await getThings('&review_exists=1')]
  expect(reviewed.total_count).toBe(6)
  const [thing] = waiting.review_list

  const load = (id: number) =>
    call<ReviewsGeneralInfo>(`/api/ext/bx-review/load/${id}`, { body: { productArticule: thing.product_idfmc } })
  const before = await load(thing.product_id)
  // The content is the text "dress" in base64, so the last lines can tell whether the same bytes
  // come back.
  const photo = { name: 'a.png', content: `data:image/png;base64,${btoa('dress')}` }
  const write = (images: object[]) => {
    const ratings = [
      { rating_id: 1, option_id: 5 },
      { rating_id: 2, option_id: 9 },
    ]
    const review_data = {
      entity_pk_value: thing.product_id,
      ratings,
      nickname: 'Анна',
      detail: '<b>Тепло</b>',
      title: '',
    }
    return call('/api/ext/bx-review/create', { token, body: { review_data, images } })
  }
  const gif = { name: 'a.gif', content: `data:image/gif;base64,${btoa('GIF')}` }
  // A wrong format and a fourth photo are both refused. The success right after shows that a
  // refused attempt does not use up the single review.
  for (const images of [[gif], [photo, photo, photo, photo]]) expect(await write(images)).toHaveProperty('error')
  expect(await write([photo])).toBe(true)
  expect(await write([])).toHaveProperty('error')
  expect((await getThings()).total_count).toBe(waiting.total_count - 1)

  // The customer's own list has changed at once, but the product's count must not move until a
  // minute has passed.
  expect((await load(thing.product_id)).count).toBe(before.count)
  await storefront.passMinutes(1)
  const { count, review_list } = await load(thing.product_id)
  expect(count).toBe(before.count + 1)
  // Option 5 is five stars and option 9 is four, so the rating is 20 * (5 + 4) / 2 = 90. The
  // default order is newest first, which puts this review at the top.
  expect(review_list[0]).toMatchObject({ detail: '<b>Тепло</b>', rating_summary: 90 })
  const picture = await fetch(`${url}/media/${review_list[0].images![0]}`)
  expect(await picture.text()).toBe('dress')
})

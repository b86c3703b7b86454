/*
 * Opens one page with different sample texts and checks how their markup behaves: taken over from
 * the server's HTML, worked by mouse and keyboard, read without scripts, and kept from affecting
 * the page around it. `openSample` passes the sample's name on to `openRendered` and answers media
 * requests with an empty response. A test's own options are spread last, so a `prepare` among them
 * would replace that answer.
 */
import { expect } from 'vitest'
import { test as base } from './rendered/renderedTest'

/** The pictures and videos of the samples don't exist, so their errors are expected. */
const test = base.extend(
  'openSample',
  ({ openRendered }) =>
    (sample: string, options = {}) =>
      openRendered(
        'MarkupPage',
        { sample },
        { prepare: page => page.route('**/media/**', route => route.fulfill()), ...options },
      ),
)

// The body has no expectation of its own: a sample passes if `openSample` gets through opening it.
test.for(['strip', 'sections', 'builder', 'boxes', 'cover'])(
  'the browser takes the text "%s" over as the server drew it',
  async (sample, { openSample }) => {
    await openSample(sample)
  },
)

test('sections open by mouse and keyboard, tabs change, the page hears an event', async ({ openSample }) => {
  const page = await openSample('sections')
  const good = page.getByText('Вернуть можно за 14 дней')
  expect(await good.isVisible()).toBe(false)
  await page.getByRole('button', { name: 'Товар хорошего качества' }).click()
  await expect.poll(() => good.isVisible()).toBe(true)
  await page.getByRole('button', { name: 'Товар с дефектом' }).press('Space')
  await expect.poll(() => page.getByText('Паспорт').isVisible()).toBe(true)
  // A third section stays closed, so opening the other two has not opened everything.
  expect(await page.getByText('Закрыто').isVisible()).toBe(false)
  await page.getByRole('tab', { name: 'Мужчинам' }).click()
  await expect.poll(() => page.getByRole('tab', { selected: true }).textContent()).toBe('Мужчинам')
  await page.getByRole('button', { name: 'Видео' }).click()
  // The whole array is compared, so the earlier presses on sections and tabs must not have sent
  // any event.
  await expect.poll(() => page.evaluate(() => window.page.events)).toEqual(['init-video'])
})

test('closed sections can be read with scripts off', async ({ openSample }) => {
  // The same text is hidden at first in the test above. Here no script can open it, so it has to
  // be readable as the server sent it.
  const page = await openSample('sections', { javaScriptEnabled: false })
  expect(await page.getByText('Вернуть можно за 14 дней').isVisible()).toBe(true)
})

test("the content's styles stay inside it, and so does what it positions", async ({ openSample }) => {
  const page = await openSample('sections')
  const look = (selector: string) =>
    page
      .locator(selector)
      .first()
      .evaluate(element => {
        // The live style object can't be handed from the browser to the test, so four plain
        // strings are copied. The browser gives colours in computed form, such as `rgb(0, 128,
        // 0)`.
        const { color, backgroundColor, borderWidth, display } = getComputedStyle(element)
        return { color, backgroundColor, borderWidth, display }
      })
  expect(await look('.note')).toMatchObject({ color: 'rgb(0, 128, 0)', backgroundColor: 'rgb(176, 141, 87)' })
  expect(await look('td')).toMatchObject({ borderWidth: '1px' })
  expect(await look('header')).toMatchObject({ color: 'rgb(0, 0, 0)', display: 'block' })

  const covered = await openSample('cover')
  // Makes elements of this class fixed to the window, whatever other styles say. The cover must
  // still begin at or below the header's lower edge: with a header at 0 and 80 px high, at 80 or
  // more.
  await covered.addStyleTag({ content: '.test-fixed { position: fixed !important }' })
  const cover = await covered.locator('#cover').boundingBox()
  const header = await covered.locator('header').boundingBox()
  expect(cover!.y).toBeGreaterThanOrEqual(header!.y + header!.height)
})

test('links into the shop go through the router, files do not', async ({ openSample }) => {
  const page = await openSample('sections')
  // A full page load would start with a new window and lose this mark. If it is still there after
  // the click, the router has changed the page.
  await page.evaluate(() => Object.assign(window, { isSameDocument: true }))
  const stays = () => page.evaluate(() => 'isSameDocument' in window)
  await page.getByRole('link', { name: 'Магазины' }).click()
  await expect.poll(() => new URL(page.url()).pathname).toBe('/shops')
  expect(await stays()).toBe(true)
  expect(await page.getByRole('link', { name: 'Условия, PDF' }).getAttribute('href')).toBe('/media/terms.pdf')
})

test('a component draws the content of the tag that it stands for, also after a change', async ({ openSample }) => {
  const page = await openSample('boxes')
  await page.getByRole('button', { name: 'Ещё' }).click()
  await expect.poll(() => page.getByText('Скрытое').isVisible()).toBe(true)
  // The expected text stops before the tag's closing bracket, so the link may have further
  // attributes after `href`.
  expect(await page.locator('aside').innerHTML()).toContain('Текст <b>жирный</b> <a href="/shops"')
})

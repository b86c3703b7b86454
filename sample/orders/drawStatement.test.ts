/*
 * Requests a return statement over HTTP from an open shop, once with a signed-in customer's token
 * and once without one, and tells the outcomes apart by content type and the bytes of the PDF.
 */
import { openShop } from '@tests/openShop'
import { expect, test } from 'vitest'

/**
 * Each item takes at least 40 points of height (17 for the name, 23 for the reason), so 30 items
 * need 1200 and can't fit on one page of 842.
 */
const data = {
  full_name: 'Королёва Анна Сергеевна',
  phone_number: '79000000001',
  return_id: 'R00000225',
  order_id: 'VL00000138',
  bank_name: 'Учебный банк',
  bank_ks: '30101810400000000225',
  bank_bik: '044525225',
  bank_account_number: '40817810099910004312',
  total_price: 8982,
  email: 'anna@example.com',
  items: Array.from({ length: 30 }, (_, index) => ({
    order: index + 1,
    name: 'Куртка-косуха из кожи с водогрязепылеветронепроницаемой отделкой VM-1000-BLA',
    qty: 1,
    price: 4490,
    reason: 'Не подошел размер',
  })),
}

test('the statement of a long return is a PDF of several pages, for its customer alone', async () => {
  const { url, storefront } = openShop()
  const { token } = await storefront.signIn()
  const ask = (token: string) =>
    fetch(`${url}/api/ext/bx-user/print-formular?data=${encodeURIComponent(JSON.stringify(data))}&token=${token}`)
  const answer = await ask(token)
  expect(answer.headers.get('content-type')).toBe('application/pdf')
  const file = Buffer.from(await answer.arrayBuffer())
  expect(file.subarray(0, 5).toString()).toBe('%PDF-')
  // The `\b` keeps the `/Type /Pages` node of the PDF from being counted as a page.
  expect(file.toString('latin1').match(/\/Type \/Page\b/g)!.length).toBeGreaterThan(1)
  expect((await ask('')).headers.get('content-type')).toContain('json')
})

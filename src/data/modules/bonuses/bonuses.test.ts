/*
 * Plays the spending of bonuses through a checkout opened against a test storefront: asking for a
 * code, paying, taking back, and recovering when a token is too old or an answer is lost. Each
 * step relies on the state left by the one before, so their order matters. The outcome is read
 * mostly from the checkout's totals, which show what the server really holds.
 */
import { openCheckout } from '@tests/openCheckout'
import { expect, test } from 'vitest'
import { customerAttribute } from '../../customerAttribute'

const apply = '/api/ext/bx-bonuses/apply'
const remove = '/api/ext/bx-bonuses/remove'

/**
 * `used` and `sum` are functions because the totals change with each action and must be read anew.
 */
async function openSpending() {
  const app = await openCheckout('zhenskaya-odezhda/platya')
  const { store, checkout } = app
  const spending = { cartId: checkout.cartId, bonuses: 100, confirmCodeType: 'push' as const }
  return {
    ...app,
    getCode: () => app.storefront.getCode(customerAttribute(store.state.user.current, 'phone')!),
    applyBonuses: (confirmationCode: string | null) =>
      store.dispatch('bonuses/applyBonuses', { ...spending, confirmationCode }),
    used: () => Number(checkout.totals?.extension_attributes?.used_bonuses ?? 0),
    sum: () => checkout.totals!.total_segments.find(({ code }) => code === 'grand_total')!.value as number,
  }
}

test('a code allows to pay with bonuses, for the whole checkout; another coupon gives them back', async () => {
  const { store, checkout, storefront, applyBonuses, getCode, used, sum } = await openSpending()
  const before = sum()
  expect(await applyBonuses(null)).toMatchObject({ result: false, is_need_confirmation: true })
  // No token is held yet, so the refusal reaches the caller and no new code is sent in its place.
  await expect(applyBonuses('none')).rejects.toThrow('Неправильный код')
  await applyBonuses((await getCode())!)
  expect([used(), sum()]).toEqual([100, before - 100])
  // The string is copied out because it is used again after later actions have changed the store.
  const { token } = store.state.bonuses!.applyBonusInfo
  expect(token).not.toBe('')

  await store.dispatch('basket/applyCoupon', { quoteId: checkout.cartId, code: 'DRESS10' })
  expect(used()).toBe(0)
  // The held token pays again without a new code.
  await applyBonuses(token)
  expect(used()).toBe(100)
  await store.dispatch('bonuses/removeBonuses', checkout.cartId)
  expect(used()).toBe(0)
  // Taking bonuses back resets the result but keeps the token.
  expect(store.state.bonuses!.applyBonusInfo).toMatchObject({ result: false, token })
  // The four are the request without a code, the wrong code, the right code and the token.
  expect(await storefront.getCalls(apply)).toHaveLength(4)

  // The token is too old: the same press has a new code sent.
  await storefront.passMinutes(60)
  // One press makes two requests: the token is refused and dropped, then the same spending is sent
  // with null, which asks for a code.
  expect(await applyBonuses(token)).toMatchObject({ result: false, is_need_confirmation: true })
  expect(store.state.bonuses!.applyBonusInfo.token).toBe('')
  await applyBonuses((await getCode())!)
  expect(used()).toBe(100)

  // Half a year later, the bonuses themselves have lapsed.
  await storefront.passMinutes(181 * 24 * 60)
  // Only the storefront's clock has moved, so the totals must be loaded again to show the loss.
  await store.dispatch('vl-checkout/loadSums')
  expect(used()).toBe(0)
})

test('after a lost answer the totals tell what happened to bonuses and coupon', async () => {
  const { store, checkout, storefront, applyBonuses, getCode, used } = await openSpending()
  await applyBonuses(null)
  const code = (await getCode())!
  // After 'fail' nothing is spent, so the call rejects; after 'lose' below, the totals show that
  // the bonuses were applied.
  await storefront.addFault({ path: apply, do: 'fail', times: 1 })
  await expect(applyBonuses(code)).rejects.toThrow()
  expect(store.state.bonuses!.applyBonusInfo.result).toBe(false)

  await storefront.addFault({ path: apply, do: 'lose', times: 1 })
  // The amount of 100 is taken from the totals, as the answer itself never came.
  expect(await applyBonuses(code)).toMatchObject({ result: true, amount: 100 })
  await storefront.addFault({ path: remove, do: 'lose', times: 1 })
  await store.dispatch('bonuses/removeBonuses', checkout.cartId)
  expect([used(), store.state.bonuses!.applyBonusInfo.result]).toEqual([0, false])
  // A single call shows that the removal was recognised from the totals and not sent again.
  expect(await storefront.getCalls(remove)).toHaveLength(1)

  const coupon = '/api/ext/bx-basket/apply-coupon'
  await storefront.addFault({ path: coupon, do: 'lose', times: 1 })
  // Typed in small letters, the coupon is still recognised in totals that spell it in capitals.
  await store.dispatch('basket/applyCoupon', { quoteId: checkout.cartId, code: 'dress10' })
  expect(checkout.totals!.coupon_code).toBe('DRESS10')
  await storefront.addFault({ path: '/api/ext/bx-basket/remove-coupon', do: 'fail', times: 1 })
  await expect(store.dispatch('basket/deleteCoupon', { quoteId: checkout.cartId })).rejects.toThrow()
})

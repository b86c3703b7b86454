/*
 * Runs the account actions of the module `user` against the app and storefront that `openApp`
 * supplies. All tests but the first begin with `openAsCustomer`, then check the module's state,
 * its getters or the calls that the storefront has recorded. A fault has to be added before the
 * action it is meant for: `lose` lets the storefront do its work but drops the answer, while
 * `fail` answers with an error or a given body. Much of what is checked is how an action finds out
 * what happened when no answer came.
 */
import { openApp } from '@tests/openApp'
import { expect, test } from 'vitest'
import { expiredResetLinkText } from '../../endpoints/userEndpoints'

const phone = '+7 900 123-45-67'
const email = 'anna.k@example.com'

/**
 * The token is stored before `user/me`, which asks in its name. The returned `user` is the
 * module's live state, not a copy, but actions replace its `current`, so read `user.current` again
 * after each one.
 */
async function openAsCustomer() {
  const app = await openApp()
  const { token } = await app.storefront.signIn({ phone, email, password: 'forgotten' })
  await app.store.dispatch('user/setUserTokenWithoutSubscription', token)
  await app.store.dispatch('user/me')
  return { ...app, token, user: app.store.state.user }
}

test('a letter’s link sets a new password and signs in, once', async () => {
  const { store, storefront } = await openApp()
  await storefront.signIn({ phone, email })
  await store.dispatch('user/resetPassword', { email })
  // The storefront hands over the token that the letter would carry, so `resetPassword` has to
  // come first.
  const reset = { email, resetToken: (await storefront.getPasswordToken(email))!, newPassword: 'new-secret' }
  const token = await store.dispatch('user/recoverPassword', reset)
  await store.dispatch('user/authorization', token)
  expect(store.state.user).toMatchObject({ token, current: { email } })
  // The same link again: its token was used up by the first `recoverPassword`.
  await expect(store.dispatch('user/recoverPassword', reset)).rejects.toThrow(expiredResetLinkText)
})

test('a customer changes name, phone and password, and leaves', async () => {
  const { store, storefront, user, token } = await openAsCustomer()
  // Names the phone alone among the attributes; `changedCustomer` keeps the others as they are in
  // the loaded record.
  const withPhone = (value: string) => ({
    firstname: 'Инна',
    custom_attributes: [{ attribute_code: 'phone', value }],
  })
  // Without `confirm_phone_token` a new phone is refused, so the same change is sent again below
  // with the proof.
  await expect(store.dispatch('user/updateUserData', withPhone('79007654321'))).rejects.toThrow('Подтвердите')
  // Type 3 is `phoneChange` in `codePurposes`. The token of this answer and the code together give
  // the proof.
  const sent = await store.dispatch('user/generateConfirmationCode', { mGateTypeId: 3, phone: '79007654321' })
  const confirmCode = Number(await storefront.getCode('79007654321'))
  const proof = await store.dispatch('user/confirmPhone', { token: sent.token, confirmCode, customerToken: token })
  const extension_attributes = { confirm_phone_token: proof }
  await store.dispatch('user/updateUserData', { ...withPhone('79007654321'), extension_attributes })
  expect(user.current?.firstname).toBe('Инна')
  expect(store.getters['user/getCurrentUserPhone']).toBe('79007654321')

  const newPassword = 'new-secret'
  // The refused attempt must leave the old password valid: the next call still succeeds with
  // 'forgotten'.
  await expect(store.dispatch('user/changePassword', { currentPassword: 'wrong', newPassword })).rejects.toThrow()
  await store.dispatch('user/changePassword', { currentPassword: 'forgotten', newPassword })
  await store.dispatch('user/getUserPromocodes')
  expect(user.coupones).toContainEqual(expect.objectContaining({ promo_code: 'DRESS10' }))

  await store.dispatch('product/setProductsHistoryToLocalStorage', [{ idfmc: 'seen', visit_date: '2027-01-01' }])
  // Makes sure the history was stored at all, or its absence at the end would prove nothing.
  expect(JSON.stringify(localStorage)).toContain('seen')
  expect(await store.dispatch('user/deleteUser')).toEqual({ deleteFail: false, message: 'Ваш аккаунт удален' })
  await store.dispatch('user/logout').catch(() => {}) // the server has ended the session with the account
  expect(user).toMatchObject({ token: '', current: null, coupones: [] })
  // A plain sign-out keeps lists under the customer's number for the next sign-in. They are gone
  // here because `deleteUser` has removed them through `forgetLists`.
  expect(JSON.stringify(localStorage)).not.toContain('seen')
})

test('a late answer to an earlier question undoes no change', async () => {
  const { store, storefront, user } = await openAsCustomer()
  // The record as it was before the change, with the new surname replaced by the old one; it
  // arrives after 1.5 seconds.
  const body = { result: { ...user.current, lastname: 'Королёва' } }
  const path = '/api/user/me'
  await storefront.addFault({ path, do: 'fail', status: 200, body, ms: 1500, times: 1 })
  const earlier = store.dispatch('user/me')
  // The first call came from `openAsCustomer`, the second is `earlier`. Waiting for it makes sure
  // that the single fault is spent on this question and not on the `user/me` inside
  // `updateUserData`.
  await expect.poll(() => storefront.getCalls(path)).toHaveLength(2)
  await store.dispatch('user/updateUserData', { lastname: 'Новикова' })
  await earlier
  // The late answer says 'Королёва', but the change has made its question outdated.
  expect(user.current?.lastname).toBe('Новикова')
})

test('addresses are kept, changed and deleted', async () => {
  const { store, user } = await openAsCustomer()
  const address = { firstname: 'Анна', lastname: 'Королёва', telephone: '79001234567', street: ['Невский, 1'] }
  await store.dispatch('user/userAddress', { ...address, default_shipping: true })
  const { id } = user.current!.addresses![0]
  // `default_shipping` of the record holds the id of an address, while in the address that is sent
  // it is a flag.
  expect(user.current!.default_shipping).toBe(id)
  // With an `id` the action changes that address instead of adding one. `toMatchObject` compares
  // array lengths too, so a duplicate would fail the next check.
  await store.dispatch('user/userAddress', { ...address, id, street: ['Невский, 2'] })
  expect(await store.dispatch('user/getUserAddressList')).toMatchObject({ items: [{ id, street: ['Невский, 2'] }] })
  expect(await store.dispatch('user/isAddressExistsById', id!)).toBe(true)
  await store.dispatch('user/deleteUserAddress', id!)
  expect(user.current!.addresses).toEqual([])
})

test('after a lost answer an address is there once, and a deleted one is gone', async () => {
  const { store, storefront, user } = await openAsCustomer()
  const lose = (path: string) => storefront.addFault({ path, do: 'lose', times: 1 })
  const address = { firstname: 'Анна', lastname: 'Королёва', telephone: '79001234567', default_shipping: true }
  await lose('/api/ext/bx-user/user-address')
  // This resolves because the list, asked for after the lost answer, holds an address with an
  // unknown id and the same fields.
  await store.dispatch('user/userAddress', address)
  expect(user.current!.addresses).toMatchObject([{ id: user.current!.default_shipping }])
  const { id } = user.current!.addresses![0]

  const path = '/api/ext/bx-user/user-address'
  await storefront.addFault({ path, do: 'fail', status: 502, times: 1 })
  // The saved address still has the first name 'Анна', so nothing in the list could pass for the
  // change to 'Инна'.
  await expect(store.dispatch('user/userAddress', { ...address, id, firstname: 'Инна' })).rejects.toThrow()
  await lose('/api/ext/bx-user/user-address-delete')
  // The answer is lost again, and a list without this id counts as success.
  await store.dispatch('user/deleteUserAddress', id!)
  expect(user.current!.addresses).toEqual([])
})

test('a card is saved once after a lost answer, and its number stays out of the logs', async () => {
  const { store, storefront, user } = await openAsCustomer()
  const names = { detail_name: 'Моя', firstname: 'Анна', lastname: 'Королёва', midlename: 'Ивановна' }
  const requisites = { type: 'card', ...names, card_number: '0000 1111 2222 3333' } as const
  const path = '/api/ext/bx-user/add-requisites/'
  // The refusal repeats the card number, so a log entry that took over its text unaltered would
  // contain '3333'.
  const body = { result: { error: `Неверный номер ${requisites.card_number}` } }
  await storefront.addFault({ path, do: 'fail', status: 200, body, times: 1 })
  await expect(store.dispatch('user/addNewRequisite', { requisites })).rejects.toThrow('Неверный номер')
  // Wait for the log entry: with no calls recorded yet, the check for '3333' would pass without
  // testing anything.
  await expect.poll(() => storefront.getCalls('/logger')).toHaveLength(1)
  expect(JSON.stringify(await storefront.getCalls('/logger'))).not.toContain('3333')

  await storefront.addFault({ path, do: 'lose', times: 1 })
  await store.dispatch('user/addNewRequisite', { requisites })
  // One entry exactly: a repeated request after the lost answer would show up as a second card.
  expect(user.requisites).toMatchObject([requisites])
})

test('refunds go to a card that the customer has saved; the address is confirmed by a letter', async () => {
  const { store, user, storefront } = await openAsCustomer()
  const card = { type: 'card', detail_name: 'Моя', firstname: 'Анна', lastname: 'Королёва', midlename: '' } as const
  await store.dispatch('user/addNewRequisite', { requisites: { ...card, card_number: '0000 0000 0000 0000' } })
  expect(user.requisites).toMatchObject([card])
  await store.dispatch('user/delRequisite', user.requisites[0].entity_id)
  expect(user.requisites).toEqual([])
  // `%7B%22order%22` is `{"order"` encoded: the parameters travel as JSON in `data`. The `&` in
  // the order would otherwise end that value early.
  expect(await store.dispatch('user/getPrintLink', { order: 'А & Б' })).toContain('data=%7B%22order%22')

  await store.dispatch('user/updateUserData', { email: 'New@example.com' })
  expect(store.getters['user/isNeedConfirmEmail']).toBe(true)
  await store.dispatch('user/sendLinkToConfirmEmail', { email: 'new@example.com' })
  const hash = (await storefront.getConfirmationHash('new@example.com'))!
  const { id } = user.current!
  expect(await store.dispatch('user/confirmEmail', { hash, id })).toEqual({ email: 'new@example.com' })
  // Loads the record anew, so that the getter sees the confirmed address.
  await store.dispatch('user/me')
  expect(store.getters['user/isNeedConfirmEmail']).toBe(false)
})

test('a change leaves alone what has changed elsewhere since, and is found although its answer was lost', async () => {
  const { store, user, storefront } = await openAsCustomer()
  const before = { ...user.current!, addresses: [] }
  await store.dispatch('user/userAddress', { firstname: 'Анна', lastname: 'Королёва', telephone: '79001234567' })
  // Puts the page back to the record without the address, as if it had been added on another
  // device.
  store.commit('user/USER_INFO_LOADED', before)
  await storefront.addFault({ path: '/api/user/change-me', do: 'lose', times: 1 })
  // The action loads the record before sending it whole, which saves the address. After the lost
  // answer it loads the record once more, and `hasChanges` finds 'Новикова' there.
  await store.dispatch('user/updateUserData', { lastname: 'Новикова' })
  expect(user.current).toMatchObject({ lastname: 'Новикова', addresses: [{ telephone: '79001234567' }] })
})

test('the storefront’s yes to a new password counts, whatever follows', async () => {
  const { store, user, storefront } = await openAsCustomer()
  // Starts from `false`, and the reload fails, so `true` can come only from the commit that
  // `changePassword` makes itself.
  store.commit('user/USER_INFO_LOADED', { ...user.current!, is_password_set: false })
  await storefront.addFault({ path: '/api/user/me', do: 'fail' })
  await store.dispatch('user/changePassword', { currentPassword: 'forgotten', newPassword: 'new-secret' })
  expect(user.current?.is_password_set).toBe(true)
  await storefront.addFault({ path: '/api/user/change-password', do: 'lose', times: 1 })
  const again = store.dispatch('user/changePassword', { currentPassword: 'new-secret', newPassword: 'newer-secret' })
  // Unlike a changed name, a password can't be looked up afterwards, so the action rejects and
  // says that the new one may already apply.
  await expect(again).rejects.toThrow('Возможно, новый пароль уже действует')
})

test.for([
  ['deleteUser', '/api/ext/bx-user/delete-user', { deleteFail: false }],
  ['logoutAllDevices', '/api/ext/bx-user/logout-all-devices', undefined],
] as const)('%s is known to have ended the session although the answer was lost', async ([action, path, outcome]) => {
  // Both actions ask for the record after a lost answer; a reply that the session is over proves
  // that the server has done its part.
  const { store, storefront } = await openAsCustomer()
  await storefront.addFault({ path, do: 'lose' })
  const answer = await store.dispatch(`user/${action}`)
  // `logoutAllDevices` resolves with nothing, so its `outcome` is `undefined` and is compared as
  // it stands.
  expect(answer).toEqual(outcome && expect.objectContaining(outcome))
  // The customer asked for this end of the session, so no notice may tell them to sign in.
  expect(store.state.notification.notifications).toEqual([])
})

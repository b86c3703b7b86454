/*
 * Checks the recipient block on a checkout opened with one product: the switch to another person,
 * the form's validation, and what the store holds after saving or closing. Both tests start from
 * openBlock, which mounts the block and returns helpers. The form is drawn only when it is needed,
 * so filling it waits until it exists.
 */
import { openCheckout } from '@tests/openCheckout'
import { expect, test } from 'vitest'
import PersonalDetailsBlock from './PersonalDetailsBlock.vue'
import './UpdatePersonalDetails.vue'

async function openBlock() {
  const app = await openCheckout('zhenskaya-odezhda/platya')
  const block = app.mount(PersonalDetailsBlock)
  const fill = async (lastname: string, firstname: string, telephone: string) => {
    await expect.poll(() => block.find('form').exists()).toBe(true)
    await block.get('[name=lastname]').setValue(lastname)
    await block.get('[name=firstname]').setValue(firstname)
    await block.get('[name=telephone]').setValue(telephone)
  }
  return {
    ...app,
    block,
    fill,
    // Looked up at each call, since the text changes with the recipient.
    name: () => block.get('[data-testid=recipientInfoBlock]').text(),
    another: block.get('[role=switch]'),
    save: () => block.get('form button[type=submit]'),
  }
}

test('somebody else receives the order once name and phone are complete', async () => {
  const { checkout, block, fill, name, another, save } = await openBlock()
  const buyer = name()
  expect(buyer).toContain(checkout.billingPersonalDetails.lastname)
  await another.trigger('click')
  // The switch alone changes nobody: the other person's details are still incomplete, so the buyer
  // stays.
  expect(name()).toBe(buyer)
  // A first name of one letter is below the minimum of two, which keeps the button disabled.
  await fill('Орлова-Сёмина', 'П', '+7 900 000-00-02')
  expect(save().attributes()).toHaveProperty('disabled')
  expect(block.text()).toContain('минимум 2 символа')
  await fill('Орлова-Сёмина', 'Пётр', '+7 900 000-00-02')
  await block.get('#send-check-email-popup').setValue(true)
  await save().trigger('submit')
  await expect.poll(() => name()).toBe('Орлова-Сёмина Пётр, +7 (900) 000-00-02')
  expect(checkout).toMatchObject({ emailAgreement: true, isAnotherRecipient: true })

  // The other person's details outlast the switch, so turning it on again needs no second filling.
  await another.trigger('click')
  await expect.poll(() => name()).toBe(buyer)
  await another.trigger('click')
  await expect.poll(() => name()).toContain('Орлова')
})

test('nothing is ordered while the recipient isn’t saved; the buyer receives the order when the form is closed', async () => {
  const { checkout, store, block, fill, another } = await openBlock()
  const isMissing = () => store.getters['vl-checkout/isRecipientMissing']
  await another.trigger('click')
  await fill('Орлова', 'Пётр', '+7 900 000-00-02')
  // Typed values don't count until the form is submitted.
  expect(isMissing()).toBe(true)
  await block.get('[aria-label=Закрыть]').trigger('click')
  await expect.poll(() => checkout.isAnotherRecipient).toBe(false)
  expect(isMissing()).toBe(false)
})

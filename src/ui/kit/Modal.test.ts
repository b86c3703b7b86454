/*
 * Mounts real modals that share one store, where the name of the active modal decides which is
 * open. The tests change that name, click or press keys, then compare the events, the state of the
 * dialogs and the name left in the store. Each call of the helper starts a new app, so the name
 * has to be set after it.
 */
import { openApp } from '@tests/openApp'
import { expect, test } from 'vitest'
import { h, nextTick } from 'vue'
import Modal from './Modal.vue'

/** Modals of these names on one page, and what they tell in the order in which it happens. */
async function openModals(...names: string[]) {
  const { mount, store } = await openApp()
  const events: string[] = []
  // Gives a handler that notes the modal's name with the event, so that the order between several
  // modals can be seen.
  const tell = (name: string, event: string) => () => events.push(`${name} ${event}`)
  const page = mount({
    render: () =>
      names.map(name =>
        h(
          Modal,
          {
            name,
            class: name,
            onOpen: tell(name, 'open'),
            onClose: tell(name, 'close'),
            onCloseClick: tell(name, 'closeClick'),
          },
          { header: () => name, content: () => h('input') },
        ),
      ),
  })
  const open = async (name: string) => {
    await store.dispatch('ui/setActiveModalName', name)
    await nextTick()
    await nextTick()
  }
  // Empties the list as it hands it over, so that the next look holds only what came since.
  const takeEvents = () => events.splice(0)
  return { page, store, open, takeEvents }
}

test('opening a modal closes the one that was open', async () => {
  const { page, open, takeEvents } = await openModals('first', 'second')
  await open('second')
  await open('first')
  // The old modal tells of its closing before the new one tells of its opening, even though the
  // new one stands earlier on the page.
  expect(takeEvents()).toEqual(['second open', 'second close', 'first open'])
  expect(page.findAll('dialog').map(({ element }) => element.open)).toEqual([true, false])

  await open('')
  expect(takeEvents()).toEqual(['first close'])
})

test('a modal that goes with its page leaves nothing covered, nor closes another', async () => {
  const { page, store, open } = await openModals('first')
  await open('first')
  page.unmount()
  // The open modal clears its own name when it is unmounted.
  expect(store.state.ui.activeModalName).toBe('')

  const other = await openModals('second')
  // No modal on this page has that name, so unmounting must leave it in the store.
  await other.open('of-another-owner')
  other.page.unmount()
  expect(other.store.state.ui.activeModalName).toBe('of-another-owner')
})

test('the content is made at the first opening and keeps what was typed', async () => {
  const { page, open } = await openModals('form')
  // Before its first opening the modal draws no content at all. Afterwards a closed modal keeps
  // its content in place, which is why the typed name survives.
  expect(page.find('input').exists()).toBe(false)
  await open('form')
  await page.find('input').setValue('Анна')
  await open('')
  await open('form')
  expect(page.find('input').element.value).toBe('Анна')
})

test('Escape closes the open modal, and every mounted one tells of it', async () => {
  const { page, store, open, takeEvents } = await openModals('first', 'second')
  for (const key of [{ key: 'Escape' }, { key: 'Esc' }, { keyCode: 27 }]) {
    await open('second')
    // Drops the opening's event, so that the list below starts with the key.
    takeEvents()
    await page.find('input').trigger('keydown', key)
    // Both modals emit closeClick, also the closed one, while only the open one emits close. An
    // owner that listens to closeClick therefore can't take it as a sign that its own modal was
    // open.
    expect(takeEvents()).toEqual(['first closeClick', 'second closeClick', 'second close'])
    expect(store.state.ui.activeModalName).toBe('')
  }
})

// A click on the dialog element itself, outside its box, closes an ordinary modal but not a firm
// one. A click in the box closes neither, and the closing button works on a firm one too.
test.for([
  { isFirm: false, place: 'dialog', closes: true },
  { isFirm: false, place: '.modal-container', closes: false },
  { isFirm: true, place: 'dialog', closes: false },
  { isFirm: true, place: '.modal-close', closes: true },
])('a click on $place closes it: $closes (firm: $isFirm)', async ({ isFirm, place, closes }) => {
  const { mount, store } = await openApp()
  await store.dispatch('ui/setActiveModalName', 'form')
  const modal = mount(Modal, { props: { name: 'form', isFirm }, slots: { header: 'Реквизиты' } })
  await nextTick()
  await modal.find(place).trigger('click')
  expect(store.state.ui.activeModalName).toBe(closes ? '' : 'form')
})

// A number is taken as pixels and a string is used as it is. Both win over the width in
// containerStyle, whose 70% holds only when no width is given.
test.for([
  [600, '600px'],
  ['550px', '550px'],
  [undefined, '70%'],
] as const)('a width of %s makes the box %s wide', async ([width, shown]) => {
  const { mount, store } = await openApp()
  await store.dispatch('ui/setActiveModalName', 'sizes')
  const modal = mount(Modal, { props: { name: 'sizes', width, containerStyle: { width: '70%' } } })
  await nextTick()
  expect(modal.find<HTMLElement>('.modal-container').element.style.width).toBe(shown)
})

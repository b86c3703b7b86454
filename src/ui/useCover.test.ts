/*
 * Opens a small sheet twice and closes it first by its prop, then by unmounting it, and checks
 * each time that the page is covered and the focus goes in and comes back.
 */
import { openApp } from '@tests/openApp'
import { flushPromises } from '@vue/test-utils'
import { expect, test } from 'vitest'
import { defineComponent, h, useTemplateRef } from 'vue'
import { useCover } from './useCover'

const Sheet = defineComponent({
  props: { isOpen: Boolean },
  setup(props) {
    useCover(useTemplateRef<HTMLElement>('sheet'), () => props.isOpen)
    // Without `tabindex` the `div` couldn't take the focus from a script.
    return () => props.isOpen && h('div', { ref: 'sheet', tabindex: -1 }, h('button'))
  },
})

test('a sheet holds page and focus as long as it is open, also when it goes with its owner', async () => {
  const { mount, store } = await openApp()
  document.body.insertAdjacentHTML('afterbegin', '<button id="opener">')
  const opener = document.getElementById('opener')!
  const isCovered = () => store.getters['ui/isCovered']
  const sheet = mount(Sheet)
  // Unmounting comes last, since the sheet can't open again after it.
  for (const close of [() => sheet.setProps({ isOpen: false }), () => sheet.unmount()]) {
    opener.focus()
    await sheet.setProps({ isOpen: true })
    // `useCover` moves the focus only after `nextTick`.
    await flushPromises()
    expect([isCovered(), document.activeElement]).toEqual([true, sheet.element])
    await close()
    await flushPromises()
    expect([isCovered(), document.activeElement]).toEqual([false, opener])
  }
})

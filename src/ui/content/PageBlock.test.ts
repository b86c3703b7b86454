import { openApp } from '@tests/openApp'
import { expect, test } from 'vitest'
import { h } from 'vue'
import CmsBlock from './CmsBlock.vue'
import PageBlock from './PageBlock.vue'

test.for([
  ['/es/cms-page/identifier/return-pwa', () => h(PageBlock, { pageId: 'return-pwa' })],
  ['/es/cms-block/identifier/bonus_popup_rules', () => h(CmsBlock, { identifier: 'bonus_popup_rules' })],
] as const)('a text that a dialog has lost comes with a later opening: %s', async ([path, draw]) => {
  const { mount, storefront, store } = await openApp({ faults: [{ path, do: 'fail', times: 1 }] })
  const dialog = mount({ render: draw })
  await expect.poll(() => storefront.getCalls(path)).toHaveLength(1)
  async function openAgain() {
    await store.dispatch('ui/setActiveModalName', '')
    await store.dispatch('ui/setActiveModalName', 'modal')
    return dialog.text()
  }
  await expect.poll(openAgain).not.toBe('')
})

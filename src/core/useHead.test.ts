/*
 * Mounts an outer component with an inner one below a head that is installed as a plugin, then
 * follows the title and the marked tags through three states: both shown, a changed ref, and the
 * inner one gone. Each check waits for `nextTick`, as the tags are written only after rendering.
 */
import { mount } from '@vue/test-utils'
import { expect, test } from 'vitest'
import { defineComponent, h, nextTick, ref } from 'vue'
import { createHead, useHead } from './useHead'

test('the inner component’s words count while it stands', async () => {
  const name = ref('Пальто')
  const Page = defineComponent({
    setup() {
      useHead({ title: () => name.value, meta: () => [{ name: 'description', content: `"${name.value}" <b>` }] })
      return () => null
    },
  })
  const isOpen = ref(true)
  const Shop = defineComponent({
    setup() {
      useHead({
        title: 'Вельмора',
        meta: [
          { name: 'description', content: 'Магазин' },
          { property: 'og:url', content: '/' },
        ],
      })
      return () => isOpen.value && h(Page)
    },
  })
  const head = createHead()
  // A tag that the server wrote is kept, not written twice.
  document.head.innerHTML = '<meta data-head="" property="og:url" content="/"><meta charset="utf-8">'
  const written = document.head.firstChild

  mount(Shop, { global: { plugins: [head] } })
  await nextTick()
  const read = () =>
    Array.from(document.head.querySelectorAll('[data-head]'), tag => tag.getAttribute('content')).sort()
  // The inner setup runs while the outer component renders, so its entry comes later and its
  // description replaces 'Магазин'. `og:url` is set by the outer one alone and stays.
  expect([document.title, read()]).toEqual(['Пальто', ['"Пальто" <b>', '/']])
  // This asks for the same node, not an equal one: its `outerHTML` matches the new tag's, so
  // `write` leaves it in place.
  expect(document.head.contains(written)).toBe(true)
  expect(head.render()).toContain('<meta data-head="" name="description" content="&#34;Пальто&#34; &#60;b&#62;">')

  name.value = 'Платье'
  await nextTick()
  expect(document.title).toBe('Платье')
  isOpen.value = false
  await nextTick()
  expect([document.title, read()]).toEqual(['Вельмора', ['/', 'Магазин']])
})

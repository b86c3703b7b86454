import { defineComponent, h } from 'vue'
import { RouterLink, useRoute } from 'vue-router'
import { i18n } from '@/core/i18n'
import { useHead } from '@/core/useHead'
import Logo from '@/ui/kit/Logo.vue'

/** A page with nothing but the way home and the title of its route, or the given one. */
export async function placeholderPage(fallback: string) {
  await import('@/content/contentTitles')
  return defineComponent({
    name: 'PlaceholderPage',
    inheritAttrs: false,
    setup(_, { attrs }) {
      const route = useRoute()
      const title = () => route.meta.title ?? (i18n.t(String(attrs.title ?? '')) || fallback)
      useHead({ title })
      return () =>
        h('section', { class: 'container align-center pt30', 'data-testid': 'placeholder' }, [
          h(RouterLink, { to: '/' }, () => h(Logo)),
          h('h1', { class: 'fs32 mt60' }, title()),
        ])
    },
  })
}

import { computed } from 'vue'
import { type RouteLocationNormalized, useRoute } from 'vue-router'
import { ownValue } from '@/core/ownValue'
import type { CmsPage } from '@/data/records/content'
import { type Store, useStore } from '@/data/store'
import { useCanonical } from './useCanonical'

/** The `asyncData` of pages with one text of the editors. The route's props name the text. */
export function loadContentPage({ store, route }: { store: Store; route: RouteLocationNormalized }) {
  const { slug, page } = route.matched.at(-1)!.props.default as { slug?: string; page: string }
  return store.dispatch('cmsPage/single', { value: slug ?? page })
}

/** A text of the editors, once it has loaded, with its title and description for the page's head. */
export function useContentPage(slug: () => string) {
  const { state } = useStore()
  const route = useRoute()

  const content = computed(() => ownValue<CmsPage>(state.cmsPage.items, slug()))
  /** The text has its own main heading, so the page needs none. */
  const hasHeading = computed(() => /<h1[\s>]/i.test(content.value?.content ?? ''))

  const description = computed(() => content.value?.meta_description || route.meta.description)
  const meta = () => (description.value ? [{ name: 'description', content: description.value }] : [])
  return { content, hasHeading, meta, canonical: useCanonical() }
}

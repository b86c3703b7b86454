import { computed } from 'vue'
import { type RouteLocationNormalized, useRoute } from 'vue-router'
import { ownValue } from '@/core/ownValue'
import type { CmsPage } from '@/data/records/content'
import { type Store, useStore } from '@/data/store'
import { useCanonical } from './useCanonical'

/** The `asyncData` of a screen that shows one: its route says which. */
export function loadContentPage({ store, route }: { store: Store; route: RouteLocationNormalized }) {
  const { slug, page } = route.matched.at(-1)!.props.default as { slug?: string; page: string }
  return store.dispatch('cmsPage/single', { value: slug ?? page })
}

/** A text of the editors, once it is there, and what the head says of it. Never another address's. */
export function useContentPage(slug: () => string) {
  const { state } = useStore()
  const route = useRoute()

  const content = computed(() => ownValue<CmsPage>(state.cmsPage.items, slug()))
  /** The text has a main heading of its own: its frame draws none. */
  const hasHeading = computed(() => /<h1[\s>]/i.test(content.value?.content ?? ''))

  const description = computed(() => content.value?.meta_description || route.meta.description)
  const meta = () => (description.value ? [{ name: 'description', content: description.value }] : [])
  return { content, hasHeading, meta, canonical: useCanonical() }
}

import { computed } from 'vue'
import { useRoute, useRouter } from 'vue-router'
import { queryNumber } from './queryNumber'

/** A list of the account in pages. The address names the page and how many entries it has: "?page=2&limit=10". */
export function useListPages<Item>(items: () => readonly Item[]) {
  const route = useRoute()
  const router = useRouter()
  const limit = computed(() => queryNumber(route.query.limit, 5))
  const pageCount = computed(() => Math.ceil(items().length / limit.value))
  /** The nearest that there is: the last entry of a page may have been deleted. */
  const page = computed(() => Math.min(queryNumber(route.query.page, 1), pageCount.value || 1))
  const shown = computed(() => items().slice((page.value - 1) * limit.value, page.value * limit.value))
  const setPage = (number: number) => router.push({ path: route.path, query: { page: number } })
  return { page, pageCount, shown, setPage }
}

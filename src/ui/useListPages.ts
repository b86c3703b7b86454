import { computed } from 'vue'
import { useRoute, useRouter } from 'vue-router'

const toNumber = (text: unknown) => Number.parseInt(String(text), 10) || 0

/** A list of the account, some to a page. The address names the page and how much it holds: "?page=2&limit=10". */
export function useListPages<Item>(items: () => readonly Item[]) {
  const route = useRoute()
  const router = useRouter()
  const limit = computed(() => Math.max(toNumber(route.query.limit), 0) || 5)
  const pageCount = computed(() => Math.ceil(items().length / limit.value))
  /** The nearest that there is: the last entry of a page may have been deleted. */
  const page = computed(() => Math.max(1, Math.min(toNumber(route.query.page ?? 1), pageCount.value)))
  const shown = computed(() => items().slice((page.value - 1) * limit.value, page.value * limit.value))
  const setPage = (number: number) => router.push({ path: route.path, query: { page: number } })
  return { page, pageCount, shown, setPage }
}

/*
 * Keeps the returns' page in step with its address. Tab and page number are read from the query,
 * and choosing either one only pushes a new address. The watcher sees that change and loads the
 * matching list into the store, from whose total the number of pages follows.
 */
import { computed, watch } from 'vue'
import { useRoute, useRouter } from 'vue-router'
import { useStore } from '@/data/store'
import { queryNumber } from '@/ui/queryNumber'
import { useLoad } from '@/ui/useLoad'
import { whenShownAgain } from '@/ui/whenShownAgain'

export const returnTabs = [
  { id: 'create', value: 'Оформить новый возврат' },
  { id: 'process', value: 'Возвраты в процессе' },
  { id: 'history', value: 'История возвратов' },
]
export type ReturnTab = (typeof returnTabs)[number]

/** The content of the returns' page, by the address: "?tab=history&page=2". */
export function useReturnList() {
  const { state, dispatch } = useStore()
  const route = useRoute()
  const router = useRouter()

  const tab = computed(() => returnTabs.find(({ id }) => id === route.query.tab) ?? returnTabs[0]!)
  const page = computed(() => queryNumber(route.query.page, 1))
  // Ten returns make a page, so 21 of them give 3 pages. While the store has no returns module the
  // count is 0.
  const pageCount = computed(() => Math.ceil((state.returns?.returnListCount ?? 0) / 10))
  const show = (query: object) => router.push({ path: route.path, query: { ...query } })
  const setTab = ({ id }: ReturnTab) => show({ tab: id })
  const setPage = (number: number) => show({ ...route.query, page: number })

  /** The tab whose list is in the store. */
  let listedTab = ''
  const { isLoading, isFailed, load, refresh } = useLoad(async () => {
    const { id } = tab.value
    if (id !== listedTab) await dispatch('returns/clearReturnsList')
    listedTab = id
    await dispatch('returns/getOrderReturnRequests', { tab: id, currentPage: page.value })
    // An old address may name a page that no longer exists.
    if (page.value > pageCount.value && pageCount.value) {
      // With 21 returns, "page=9" becomes "page=3", and the changed page makes the watcher load
      // once more. Replacing, not pushing, keeps the dead address out of the browser's history.
      await router.replace({ path: route.path, query: { ...route.query, page: pageCount.value } })
    }
  })
  const isShown = () => route.name === 'my-returns' && tab.value.id !== 'create'
  watch([tab, page], () => isShown() && load(), { immediate: true })
  whenShownAgain(() => isShown() && refresh())
  return { tab, page, pageCount, setTab, setPage, isLoading, isFailed, load }
}

import { onBeforeUnmount, ref, shallowRef, watch } from 'vue'
import { newestOnly } from '@/core/newestOnly'
import type { SearchLightInfo } from '@/data/records/category'
import { useStore } from '@/data/store'
import { useDevice } from '@/ui/useDevice'

const delay = 500
/** An article number or a barcode, which names a single product. */
const isArticle = (text: string) => (text.length >= 7 && /^\d+$/.test(text)) || text === 'epc'

/** The first few results while the customer types. */
export function useLightSearch() {
  const { dispatch } = useStore()
  const { isMobile } = useDevice()

  const search = ref('')
  /** Empty for all categories. */
  const activeCategoryId = ref('')
  const searchResult = shallowRef<SearchLightInfo>({ productList: [], categoryList: [], suggestionsList: [] })
  /** There is an answer to what was typed. */
  const isAnswered = ref(false)
  const isSearching = ref(false)
  const isFailed = ref(false)
  const oldSearch = { text: '', categoryId: '' }

  const timers = new Set<ReturnType<typeof setTimeout>>()
  onBeforeUnmount(() => timers.forEach(clearTimeout))
  /** Each keystroke starts a timer of its own, so that the first answer comes while the customer goes on typing. */
  function searchSoon() {
    const timer = setTimeout(() => {
      timers.delete(timer)
      void searchNow()
    }, delay)
    timers.add(timer)
  }

  async function searchNow() {
    const text = search.value
    const categoryId = activeCategoryId.value
    if (!text || (text === oldSearch.text && categoryId === oldSearch.categoryId)) return
    Object.assign(oldSearch, { text, categoryId })
    const isNewest = newestOnly(oldSearch, 'light search')
    const size = isArticle(text) ? 1 : isMobile.value ? 3 : 4
    const question = { size, searchText: text, ...(categoryId && { categoryId }) }
    isSearching.value = true
    const answer = await dispatch('search/fetchSearchLightInfo', question).catch(() => null)
    if (!isNewest()) return
    isFailed.value = !answer
    if (categoryId && answer?.productList.length === 0) {
      // The category was chosen for an earlier text.
      if (categoryId === activeCategoryId.value) activeCategoryId.value = ''
      return searchNow()
    }
    isSearching.value = false
    if (!answer) {
      oldSearch.text = ''
      return
    }
    searchResult.value = answer
    isAnswered.value = true
  }

  watch(search, text => {
    if (text) return
    newestOnly(oldSearch, 'light search') // drops answers that are still on their way
    oldSearch.text = ''
    searchResult.value = { ...searchResult.value, suggestionsList: [] }
    isAnswered.value = false
    isSearching.value = false
    isFailed.value = false
  })

  function changeCategory(id: string) {
    if (Number(id) === Number(activeCategoryId.value)) return
    activeCategoryId.value = id
    searchSoon()
  }
  return {
    search,
    activeCategoryId,
    searchResult,
    isAnswered,
    isSearching,
    isFailed,
    searchSoon,
    searchNow,
    changeCategory,
  }
}

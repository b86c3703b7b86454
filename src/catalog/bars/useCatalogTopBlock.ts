import { computed, onMounted, ref, watch } from 'vue'
import { newestOnly } from '@/core/newestOnly'
import type { StretchMarkData } from '@/data/records/content'
import { useStore } from '@/data/store'
import { getStretchMarkEndDate, isStretchMarkAllowedByInstallAge } from '@/ui/stretchMark/stretchMarkRules'
import { useClock } from '@/ui/useClock'
import { useIsMounted } from '@/ui/useIsMounted'

const bottomOf = (selector: string) => document.querySelector(selector)?.getBoundingClientRect().bottom ?? 0

/**
 * What stays in sight above a listing. A strip for everybody is in the page from the start; any other waits until the
 * storefront says that this customer may see it.
 */
export function useCatalogTopBlock(stretchMark: () => StretchMarkData | null | undefined) {
  const { state, getters, dispatch } = useStore()
  const now = useClock()

  const { isMounted } = useIsMounted()
  // The server drew the page unscrolled; the customer may have scrolled before this block wakes.
  const scrolled = computed(() => (isMounted.value ? getters['ui/getWindowScrollToTop'] : 0))
  /** While the listing's own bar is in sight, a filters button here would only repeat that one. */
  const isBarInSight = () => bottomOf('.listing-bar') > bottomOf('.catalog-top-block')
  const isFixedFiltersButtonHidden = computed(() => scrolled.value < 270 || isBarInSight())
  const isShowFullStretchMark = computed(() => scrolled.value < 80)

  const isForCustomer = ref(!stretchMark()?.is_need_check_customer)
  const isOver = ref(false)
  const stretchMarkEndTime = computed(() => getStretchMarkEndDate(stretchMark(), now()))
  const showStretchMark = computed(() => {
    const strip = stretchMark()
    const { appInstallationDate } = state.user
    return (
      !!strip &&
      !!stretchMarkEndTime.value &&
      !isOver.value &&
      isForCustomer.value &&
      isStretchMarkAllowedByInstallAge({ stretchMark: strip, appInstallationDate })
    )
  })
  const closeStretchMarkByTimeout = () => {
    isOver.value = true
  }

  async function processStretchMark(strip: StretchMarkData | null | undefined) {
    const isNewest = newestOnly(isForCustomer, 'strip')
    isOver.value = false
    isForCustomer.value = !strip?.is_need_check_customer
    if (!strip || isForCustomer.value) return
    await dispatch('user/startSession')
    const isAllowed = await dispatch('user/checkStretchByUser', strip).catch(() => false)
    if (isNewest()) isForCustomer.value = isAllowed === true
  }
  onMounted(() => processStretchMark(stretchMark()))
  watch(stretchMark, processStretchMark)

  return {
    isFixedFiltersButtonHidden,
    isShowFullStretchMark,
    showStretchMark,
    stretchMarkEndTime,
    closeStretchMarkByTimeout,
  }
}

import { computed } from 'vue'
import { useRoute, useRouter } from 'vue-router'
import type { ShoppingCenter } from '@/data/records/shoppingCenter'
import { useStore } from '@/data/store'
import { useCityPrefix } from '@/ui/city/useCityPrefix'

/** Opens a shop's own page, and leads back to all shops. */
export function useShopCard() {
  const { getters, dispatch } = useStore()
  const router = useRouter()
  const route = useRoute()
  const { pageLink } = useCityPrefix()

  /** The shop of this page; null while the store has another one. */
  const shop = computed(() => {
    const chosen = getters['ui/getChosenPointOnMap'] as ShoppingCenter | null
    const code = String(route.params.shop ?? '').toLowerCase()
    return chosen?.source_code.toLowerCase() === code ? chosen : null
  })
  const shopLink = ({ source_code }: Pick<ShoppingCenter, 'source_code'>) => pageLink(`/shops/${source_code}`)
  /** Puts the shop into the store, so that its page shows at once. */
  function rememberShop(shop: ShoppingCenter) {
    dispatch('ui/setChosenPointOnMap', shop)
    dispatch('ui/setShowingShopCard', true)
  }
  async function showCurrentShop(shop: ShoppingCenter) {
    rememberShop(shop)
    await router.push(shopLink(shop))
  }
  async function leaveShop(path = pageLink('/shops')) {
    await router.push(path)
    dispatch('ui/setShowingShopCard', false)
    dispatch('ui/setChosenPointOnMap', null)
  }
  return { shop, shopLink, rememberShop, showCurrentShop, leaveShop }
}

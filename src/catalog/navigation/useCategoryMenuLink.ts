import { computed } from 'vue'
import { useRoute, useRouter } from 'vue-router'
import type { CategoryTreeNode } from '@/data/records/category'
import { useCityPrefix } from '@/ui/city/useCityPrefix'

type Category = Pick<CategoryTreeNode, 'id' | 'name' | 'slug' | 'url_key'>

/** A category as the menus beside a listing show it. */
export interface CategoryMenuItem {
  preparedLink: string
  name: string
  id: number
  subMenu?: CategoryMenuItem[]
}

/** Where the entries of the menus lead: beside search results, to the same search in that category. */
export function useCategoryMenuLink() {
  const route = useRoute()
  const router = useRouter()
  const { prefixUrl, brandsLink, categoryLink } = useCityPrefix()

  const isBrand = computed(() => route.path.includes('brands'))

  function prepareLink(category?: Category) {
    const { q } = route.query
    if (q !== undefined) {
      const query = { q, ...(category && { cat: String(category.id) }) }
      const params = prefixUrl.value ? { prefix_url: prefixUrl.value } : {}
      return router.resolve({ name: 'search', query, params }).fullPath
    }
    if (!category) return ''
    return isBrand.value ? brandsLink(category.url_key ?? '') : categoryLink(category.slug ?? '')
  }
  const prepareSingleItemCategoryForMenu = (category: Category): CategoryMenuItem => ({
    preparedLink: prepareLink(category),
    name: category.name,
    id: category.id,
  })
  /** Leads back to all results of the search. */
  const allCategories = computed(() => ({ preparedLink: prepareLink(), name: 'Поиск по всем категориям', id: 0 }))
  return { isBrand, allCategories, prepareLink, prepareSingleItemCategoryForMenu }
}

import { useRouter } from 'vue-router'
import { i18n } from '@/core/i18n'
import { newestOnly } from '@/core/newestOnly'
import { awaitBriefly } from '@/core/optional'
import { notify } from '@/data/notify'
import { useStore } from '@/data/store'
import { SEX_ATTRIBUTE, SEX_ATTRIBUTE_MAPPING } from '../listing/searchFilters'

const isArticle = (text: string) => /^\d{9}(-c)?$/.test(text)

/** Leads to the page of all results. */
export function useSearchPage() {
  const { state, getters, dispatch } = useStore()
  const router = useRouter()

  /** The search is for the audience of the home page; an article number has none. */
  async function getSex(text: string) {
    const { variant } = state.homepage
    if (isArticle(text) || !Object.hasOwn(SEX_ATTRIBUTE_MAPPING, variant)) return undefined
    await awaitBriefly(() => dispatch('attribute/fetchAttributeList', { filterValues: [SEX_ATTRIBUTE] }))
    const options = getters['attribute/attributeListByCode'][SEX_ATTRIBUTE]?.options ?? []
    return options.find(({ value }) => value === SEX_ATTRIBUTE_MAPPING[variant])?.value
  }

  /** Gives false if the page doesn't open: the panel was closed meanwhile, or used for another search. */
  return async function openSearchPage(text: string, categoryId: string): Promise<boolean> {
    const isNewest = newestOnly(state, 'search page')
    const sex = await getSex(text)
    if (!isNewest() || !state.ui.searchpanel) return false
    const query = { ...(sex && { sex }), q: text, ...(categoryId && { cat: categoryId }) }
    const prefix = getters['geo/getPrefixUrl']
    router.push({ name: 'search', params: prefix ? { prefix_url: prefix } : {}, query }).catch(() => {
      const message = i18n.t('error_when_send_search_request')
      void notify('error', message, 'Поисковая панель :: Переход на страницу поиска')
    })
    return true
  }
}

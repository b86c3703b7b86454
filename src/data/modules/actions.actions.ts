import { failureText } from '@/core/failureText'
import { newestOnly } from '@/core/newestOnly'
import { listWith } from '../answers/listOf'
import { normalizeCatalogTabs } from '../answers/normalizeCatalogTabs'
import { normalizePromotion } from '../answers/normalizePromotion'
import { refuseError } from '../answers/refuseError'
import { getEsTaskClient } from '../clients/client'
import { categoryEndpoints } from '../endpoints/categoryEndpoints'
import { getCurrentCityId } from '../getCurrentCityId'
import { logToElk } from '../log/logToElk'
import type { PromoAction } from '../records/promoAction'
import type { Store } from '../store'

const missingText = 'Action page query returned empty result'

const ask = async <Answer>(path = '') =>
  refuseError(await getEsTaskClient().get<Answer>(`/es/promo-actions${path}?cityId=${getCurrentCityId()}`))

function report(failure: unknown, url_key = '') {
  const message = `Ошибка при получнии акций: Ошибка ${failureText(failure)}`
  logToElk({ type: 'error', tags: ['actions'], message, body: { url_key } })
}

/** Loads the promotion with this key, or without one all of the current city. Only the first can fail. */
export const loadStocks = (store: Store, urlKey = '') => (urlKey ? loadOne(store, urlKey) : loadList(store))

async function loadOne({ state, commit }: Store, urlKey: string) {
  const isNewest = newestOnly(state.actions!, 'one')
  try {
    const promotion = await ask<PromoAction | null>(`/${encodeURIComponent(urlKey)}`)
    if (!promotion) throw new Error(missingText)
    if (isNewest()) commit('actions/SET_CURRENT_ACTION', normalizePromotion(promotion))
  } catch (failure) {
    report(failure, urlKey)
    // The cause tells whether there is no such promotion.
    throw new Error(missingText, { cause: failure })
  }
}

async function loadList({ state, commit }: Store) {
  const isNewest = newestOnly(state.actions!, 'list')
  const promotions = await ask<PromoAction[] | null>()
    .then(listWith(normalizePromotion))
    .catch(failure => {
      report(failure)
      return undefined
    })
  if (!isNewest()) return
  // After a failure, too: the old list may be another city's.
  commit('actions/SET_ACTIONS_LIST', promotions ?? [])
  commit('actions/SET_IS_FAILED', !promotions)
}

/** Finds the category with the chosen audience's goods: the catalogue's menu opens with it. */
export async function findGoods({ state, commit }: Store) {
  const { variant: label } = state.homepage
  if (!label || label === 'empty') return
  const query = { label, level: 1, id: '', type: 'desktop' }
  const menu = normalizeCatalogTabs(refuseError(await getEsTaskClient().post(categoryEndpoints.createCatalog, query)))
  commit('actions/SET_GOODS_CATEGORY_ID', menu.activeTabId ?? null)
}

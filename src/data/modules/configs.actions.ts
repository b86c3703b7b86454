/*
 * Fetches settings by short keys that are mapped to back office paths, and puts them into the
 * configs state through mutations. The storing load keeps its request promise in the state, so
 * overlapping calls for one key wait for the same answer. The loads catch their failures and log
 * them, so callers must check what they got rather than wait for an error. Sending the first link
 * is the exception: its failure reaches the caller.
 */
import { flagOf } from '../answers/flagOf'
import { normalizeConfigs, normalizeInternalConfigs } from '../answers/normalizeConfigs'
import { refuseError } from '../answers/refuseError'
import { getEsTaskClient, getTaskClient } from '../clients/client'
import { logFailure } from '../log/logFailure'
import type { ConfigEntry, InternalConfigs } from '../records/content'
import type { Store } from '../store'

/** Where the back office keeps what the app asks for. */
const getConfigPaths = ({ state }: Store) => ({
  seoCategoryPage: 'vlr_seo/category_page',
  seoProductPage: 'vlr_seo/product_page',
  seoCategoryGender: 'vlr_seo/category_gender',
  tracking: 'vl2_tracking',
  design: 'design/head/default_description',
  general: 'general/store_information/phone',
  renderVideoOnSite: 'vlr_catalog/video/enable',
  categoryBelongs: 'vlr_catalog/category_belongs/categories',
  admissionCollections: 'vlr_catalog/product_collections/alert_collections',
  availabilityBonuses: 'vl_bonus_program/general/enabled',
  availabilityBonusesForUse: 'vl_bonus_program/general/using_bonuses_enabled',
  reserveEventEnable: 'vlr_ga/general/send_reservation_to_ga_enabled',
  categoryRecommendationEnable: 'recommendation_block/listing/enable',
  subscriptionForm: 'vl2_newsletter/subscription_form',
  confirmEmail: 'vl2_email_confirmation/confirmation_form/*',
  segmentConfigs: state.config.storefrontNames.homepage,
  yandexTracking: 'vl2_tracking/yandex',
  isShowUserCommunication: 'vlr_bpm/contact/is_not_communication_attributes_visible_on_frontend',
})
/**
 * Comes from the path map, so a path added there is at once a valid key, here and in the state
 * type.
 */
export type ConfigKey = keyof ReturnType<typeof getConfigPaths>

interface ConfigQuery {
  key: ConfigKey
  /** The most entries that the server may send. */
  size?: number
}

/** Loads a key once and stores it; a single value is also the result. Never fails: read the getters afterwards. */
export async function loadConfigs(
  store: Store,
  { key, size = 1 }: ConfigQuery,
): Promise<{ key?: ConfigKey; value?: string }> {
  const { state, commit } = store
  try {
    // Only undefined means not loaded yet: an empty string that is held counts as loaded.
    if (state.configs[key] === undefined) {
      // A request that a server made is an empty record by the time it arrives in the browser.
      if (!(state.configs.requestedByCode[key] instanceof Promise)) {
        // Not awaited here: the promise itself has to be in the state before another call looks
        // for it.
        const request = getEsTaskClient().post<ConfigEntry[]>('/es/configs', { path: getConfigPaths(store)[key], size })
        commit('configs/config/SET_PROMISE_BY_KEY', { key, value: request })
      }
      // Waits for the shared promise, even one that failed: a failed request stays there and isn't
      // sent again.
      const entries = normalizeConfigs(refuseError(await state.configs.requestedByCode[key]))
      const [first, second] = entries
      // With no entries the key stays undefined, so a later call comes back to the same promise.
      if (!first) return {}
      // One entry is held as its value, such as '1'; with two or more the whole array is held,
      // which the getters that search by path need.
      commit('configs/config/SET_CONFIG_BY_KEY', { key, value: second ? entries : first.value })
    }
    const held = state.configs[key]
    // An array isn't returned: after a load that brought several entries the result is {}, and a
    // getter has to read them.
    return typeof held === 'string' ? { key, value: held } : {}
  } catch (failure) {
    logFailure(failure, 'Ошибка при загрузке конфигов: Ошибка ', ['loadConfigs', key])
    return {}
  }
}

/** Loads a key's entries each time, without storing them. */
export async function loadConfiguration(store: Store, { key, size = 100 }: ConfigQuery) {
  try {
    const query = { path: getConfigPaths(store)[key], size }
    const path = '/elastic/configs/load-configs'
    const answer = refuseError(await getEsTaskClient().post<{ items?: ConfigEntry[] } | null>(path, query))
    return normalizeConfigs(answer?.items)
  } catch (failure) {
    logFailure(failure, 'Ошибка при загрузке конфигурации: Ошибка ', ['loadConfiguration', key])
    return []
  }
}

export async function fetchInternalConfigs({ commit }: Store) {
  try {
    const answer = normalizeInternalConfigs(await getTaskClient().get('/elastic/configs/internal-configs'))
    for (const [key, value] of Object.entries(answer)) {
      // Replaces the whole record under the key, so nested fields aren't merged with the defaults.
      commit('configs/SET_INTERNAL_CONFIGS_FROM_API_BY_KEY', { key: key as keyof InternalConfigs, value })
    }
  } catch (failure) {
    logFailure(failure, 'Ошибка при загрузке конфигураций из API: Ошибка ', ['fetchInternalConfigs'])
  }
}

/** Asks whether pictures come from the static domain. */
export async function updateStaticUrlActiveStatus({ commit }: Store) {
  try {
    const path = '/api/ext/image-settings/check-status-external-static-domain'
    const answer = await getTaskClient().get<{ isActive: boolean } | null>(path)
    // Caught just below, so an empty answer is logged and the flag keeps its earlier value.
    if (!answer) throw new Error('Ошибка при запросе за статусом статик поды')
    commit('configs/SET_IS_STATIC_DOMAIN_ACTIVE', flagOf(answer.isActive))
  } catch (failure) {
    const prefix = 'Ошибка при обновлении статуса статик поды: Ошибка '
    logFailure(failure, prefix, ['updateStaticUrlActiveStatus'])
  }
}

export function setManagerId({ commit }: Store, id: string) {
  commit('configs/config/SET_MANAGER_ID', id)
}

/** Tells the storefront by which link the phone app was first opened. */
export async function sendFirstOpenLink(_: Store, link: object) {
  await getTaskClient().post('/api/ext/bx-user/send-link', link)
}

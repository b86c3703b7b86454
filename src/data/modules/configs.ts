/*
 * Keeps the loaded settings, one state field per config key, beside the requests for them and a
 * few values of other kinds. The actions fill the fields through mutations, and the getters read
 * them in the shape in which they are held: a string for one entry, an array for several. A getter
 * made for one shape finds nothing in the other, so the number of entries that a load brings
 * decides which getter can read the key.
 */
import { safeJsonParse } from '@/core/safeJsonParse'
import { plainText } from '../answers/plainText'
import type { ConfigEntry, InternalConfigs } from '../records/content'
import { setterOf } from '../setterOf'
import type { Store } from '../store'
import type { ConfigKey } from './configs.actions'

/** A single entry is held as its value, several as they came. */
type HeldConfig = string | ConfigEntry[]

/**
 * The config fields are missing until they are loaded, so readers have to cope with undefined.
 */
interface ConfigsState extends Partial<Record<ConfigKey, HeldConfig>> {
  /** What was asked for; all who ask for the same key share one request. */
  requestedByCode: Partial<Record<ConfigKey, Promise<ConfigEntry[]>>>
  /** Sent with searches and listings. */
  managerId: string
  /** Pictures come from the static domain. */
  isStaticDomainActive: boolean
  internalConfigurationsFromApi: InternalConfigs
}

const set = setterOf<ConfigsState>()

export const configs = {
  state: (): ConfigsState => ({
    requestedByCode: {},
    managerId: '',
    isStaticDomainActive: false,
    internalConfigurationsFromApi: {
      biometric: { isEnabled: false, text: { header: '', description: '', successButton: '', cancelButton: '' } },
    },
  }),
  getters: {
    getConfigByKey: (state: ConfigsState) => (key: ConfigKey) => state[key],
    /** The values of the JSON record that a key holds. */
    getConfigByCode:
      (state: ConfigsState) =>
      (key: ConfigKey): unknown[] => {
        const held = state[key]
        // A held '{"a":{"n":1}}' gives [{ n: 1 }]; a key that is missing or holds an array gives
        // [].
        return Object.values((typeof held === 'string' && safeJsonParse<object>(held)) || {})
      },
    /** Of the groups that menus put categories into: clothes, shoes, accessories. */
    getCategoryGroupNames: (_: ConfigsState, { getters }: Store): string[] =>
      (getters['configs/getConfigByCode']('categoryBelongs') as { category_name: string }[]).map(group =>
        plainText(group.category_name),
      ),
    getSeoConfigByCode:
      (state: ConfigsState) =>
      (key: ConfigKey, path: string, scope = 0) => {
        const held = state[key]
        // Part of the path is enough and the first match wins, so the fragment must be specific to
        // the wanted entry.
        const isWanted = (entry: ConfigEntry) => entry.path.includes(path) && entry.scope_id === scope
        return (Array.isArray(held) && held.find(isWanted)?.value) || ''
      },
    // Null until several entries are held. Where two of them have the same path, the later one
    // wins.
    getTrackingConfigsMapping: ({ tracking }: ConfigsState): Record<string, string> | null =>
      Array.isArray(tracking) ? Object.fromEntries(tracking.map(({ path, value }) => [path, value])) : null,
    getBiometricEnabledStatus: (state: ConfigsState) => !!state.internalConfigurationsFromApi.biometric.isEnabled,
    getBiometricText: (state: ConfigsState) => state.internalConfigurationsFromApi.biometric.text,
    // Strictly the string '1': not loaded, '0' or an array all mean no.
    getIsShowUserCommunication: (state: ConfigsState) => state.isShowUserCommunication === '1',
  },
  mutations: {
    'config/SET_CONFIG_BY_KEY'(state: ConfigsState, { key, value }: { key: ConfigKey; value: HeldConfig }) {
      state[key] = value
    },
    'config/SET_PROMISE_BY_KEY'(
      state: ConfigsState,
      { key, value }: { key: ConfigKey; value: Promise<ConfigEntry[]> },
    ) {
      state.requestedByCode[key] = value
    },
    'config/SET_MANAGER_ID': set('managerId'),
    SET_IS_STATIC_DOMAIN_ACTIVE: set('isStaticDomainActive'),
    SET_INTERNAL_CONFIGS_FROM_API_BY_KEY(
      state: ConfigsState,
      { key, value }: { key: keyof InternalConfigs; value: InternalConfigs[keyof InternalConfigs] },
    ) {
      // Swaps the whole record, so the value must be complete: the biometric getters read its
      // fields unchecked.
      state.internalConfigurationsFromApi[key] = value
    },
  },
  actions: () => import('./configs.actions'),
}

declare module '@/data/store' {
  interface Modules {
    configs: typeof configs
  }
}

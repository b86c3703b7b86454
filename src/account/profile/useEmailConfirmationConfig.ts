import { computed } from 'vue'
import { useStore } from '@/data/store'

const configKey = 'confirmEmail'

/** Whether customers are asked to confirm their e-mail. That is known once `load` is done. */
export function useEmailConfirmationConfig() {
  const { state, getters, dispatch } = useStore()
  const isEmailConfirmationActive = computed(() => {
    const value = getters['configs/getSeoConfigByCode'](configKey, 'is_email_confirmation_active')
    return !!Number.parseInt(value || '0', 10)
  })
  const load = async () => {
    if (state.configs[configKey] === undefined) await dispatch('configs/loadConfigs', { key: configKey, size: 6 })
  }
  return { configKey, isEmailConfirmationActive, load }
}

import { getStore } from '@/core/application'
import { notify } from '../../notify'
import { loginModalName } from './loginModalName'

const label = 'Войти'

/** Says why the customer has to sign in, and offers it until they have answered. One such notice is enough. */
export function askToSignIn(message: string, context: string) {
  const { getters, dispatch } = getStore()
  if (getters['notification/notifications'].some(({ action2 }) => action2?.label === label)) return
  const action = () => dispatch('ui/setActiveModalName', loginModalName)
  notify('error', message, context, { action2: { label, action }, hasNoTimeout: true })
}

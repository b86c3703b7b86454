import { getApplication } from '@/core/application'
import { notify } from '../../notify'
import { loginModalName } from './loginModalName'

const label = 'Войти'

/** Says why the customer has to sign in, and offers it until they have answered. One such notice is enough. */
export function askToSignIn(message: string, context: string) {
  const application = getApplication()
  const { store } = application
  if (store.getters['notification/notifications'].some(({ action2 }) => action2?.label === label)) return
  // The customer may still be on the way home, and each new page closes the dialogs of the one before.
  const open = () => store.dispatch('ui/setActiveModalName', loginModalName)
  const action = () => (application.wantedPage ? application.whenArrived(open) : open())
  notify('error', message, context, { action2: { label, action }, hasNoTimeout: true })
}

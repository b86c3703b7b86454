import { getApplication } from '@/core/application'
import { notify } from '../../notify'
import { loginModalName } from './loginModalName'

/** Says why the customer has to sign in, and offers it until they have answered. */
export function askToSignIn(message: string, context: string) {
  const application = getApplication()
  const open = () => application.store.dispatch('ui/setActiveModalName', loginModalName)
  // The customer may still be on the way home, and each new page closes the dialogs of the one before.
  const action = () => (application.wantedPage ? application.whenArrived(open) : open())
  notify('error', message, context, { action2: { label: 'Войти', action }, hasNoTimeout: true })
}

/** Tells a guest why a page doesn't open. The end of their session may have said so already. */
export function explainClosedPage() {
  const { getters } = getApplication().store
  if (getters['notification/notifications'].some(({ hasNoTimeout, action2 }) => hasNoTimeout && action2)) return
  askToSignIn('Войдите, чтобы открыть эту страницу', 'Закрытая страница')
}

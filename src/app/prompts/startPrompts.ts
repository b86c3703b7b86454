import type { Application } from '@/core/application'
import { startConfirmationPrompt } from './startConfirmationPrompt'
import { startSubscriptionPrompt } from './startSubscriptionPrompt'

/** Two dialogs that open by themselves, each after a while on the pages that the back office names. */
export function startPrompts(application: Application) {
  startConfirmationPrompt(application).catch(() => {})
  startSubscriptionPrompt(application)
}

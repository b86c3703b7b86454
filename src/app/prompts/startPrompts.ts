import type { Application } from '@/core/application'
import { startConfirmationPrompt } from './startConfirmationPrompt'
import { startSubscriptionPrompt } from './startSubscriptionPrompt'

/** Starts two dialogs that open by themselves, after a while on the pages that the back office names. */
export function startPrompts(application: Application) {
  startConfirmationPrompt(application).catch(() => {})
  startSubscriptionPrompt(application)
}

import { isRefusal } from './isAnswerLost'

/**
 * For a call that changes something. After a lost answer it isn't sent again: `look` asks the storefront what has
 * become of it, and what that finds is taken for the answer.
 */
export async function sentOnce<Answer>(sent: Promise<Answer>, look: () => Promise<Answer | undefined>) {
  try {
    return await sent
  } catch (failure) {
    const found = isRefusal(failure) ? undefined : await look().catch(() => undefined)
    if (found === undefined) throw failure
    return found
  }
}

import { registerService } from './registerService'

/** A swipe from the edge of an iPhone leads to the page before. */
export const swipeBack = registerService<{ enable(): Promise<unknown> }>(
  'CapacitorSwipeBackPlugin',
  shell => shell.swipeBack,
)

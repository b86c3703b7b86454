import type { Store } from '@/data/store'
import { perfMarkEnd, perfMarkStart } from './trackers'

/** For `asyncData`: from here on a customer who comes from another page waits for this one. */
export function markPageStart({ state }: Store, mark: { key: string; uniqId?: string }) {
  if (state.route.name) perfMarkStart(mark)
}

/**
 * Ends a mark. On the first page of a visit it counts from the browser's request, since the customer has waited since
 * then.
 */
export function markPageEnd({ state }: Pick<Store, 'state'>, mark: Parameters<typeof perfMarkEnd>[0]) {
  perfMarkEnd({ ...mark, ...(state.url.isClientRouting ? {} : { startTime: 0 }) })
}

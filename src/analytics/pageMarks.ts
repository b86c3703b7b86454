import type { Store } from '@/data/store'
import { perfMarkEnd, perfMarkStart } from './trackers'

/** For `asyncData`: a customer who comes from another page waits from now on. */
export function markPageStart({ state }: Store, mark: { key: string; uniqId?: string }) {
  if (state.route.name) perfMarkStart(mark)
}

/** Ends a mark. On the first page of a visit, the time counts from the browser's request. */
export function markPageEnd({ state }: Pick<Store, 'state'>, mark: Parameters<typeof perfMarkEnd>[0]) {
  perfMarkEnd({ ...mark, ...(state.url.isClientRouting ? {} : { startTime: 0 }) })
}

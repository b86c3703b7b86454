import { newestOnly, stillNewest } from '@/core/newestOnly'
import type { Store } from '../../store'

const question = 'customer record'

/** For a call that changes the customer's record: answers to earlier questions may lack the change, and no longer count. */
export const changingRecord = <Answer>(state: Store['state'], call: Promise<Answer>) =>
  call.finally(() => void newestOnly(state, question))

/** For a call that reads the record, or a part of it: whether its answer still holds. */
export const readingRecord = (state: Store['state']) => stillNewest(state, question)

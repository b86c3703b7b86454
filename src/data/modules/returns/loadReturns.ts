import { normalizeReturns } from '../../answers/normalizeReturns'
import { getTaskClient } from '../../clients/client'

/** A page of the customer's returns. */
export const loadReturns = async (path: string) => normalizeReturns(await getTaskClient().get(path))

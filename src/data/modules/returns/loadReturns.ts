import { settleReturns } from '../../answers/settleReturns'
import { getTaskClient } from '../../clients/client'

/** A page of the customer's returns. */
export const loadReturns = async (path: string) => settleReturns(await getTaskClient().get(path))

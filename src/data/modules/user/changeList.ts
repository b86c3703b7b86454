import { getTaskClient } from '../../clients/client'
import { sentOnce } from '../../clients/sentOnce'

/**
 * Changes a list of the customer's, which the storefront then answers with. After a lost answer the list at `listPath`
 * tells whether that was done.
 */
export const changeList = <List>(listPath: string, path: string, body: object, isDone: (list: List) => boolean) =>
  sentOnce(getTaskClient().post<List>(path, body), async () => {
    const list = await getTaskClient().get<List>(listPath)
    return isDone(list) ? list : undefined
  })

import { getTaskClient } from '../../clients/client'
import { sentOnce } from '../../clients/sentOnce'

interface ListChange<Sent, List> {
  /** Gives the list, which tells after a lost answer whether the change was made. */
  listPath: string
  path: string
  body: object
  normalize: (sent: Sent) => List
  isDone: (list: List) => boolean
}

/** Changes a list of the customer's, which the storefront then answers with. */
export const changeList = <Sent, List>({ listPath, path, body, normalize, isDone }: ListChange<Sent, List>) =>
  sentOnce(getTaskClient().post<Sent>(path, body).then(normalize), async () => {
    const list = normalize(await getTaskClient().get<Sent>(listPath))
    return isDone(list) ? list : undefined
  })

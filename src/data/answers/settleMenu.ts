import { listOf, type SentList } from './listOf'
import { plainText } from './plainText'

/** Links of a menu, which editors write as JSON. One without a name can't be shown, and costs the others nothing. */
export const settleMenu = <Link extends { name: string }>(sent: SentList<Link>): Link[] =>
  listOf(sent)
    .map(link => ({ ...link, name: plainText(link?.name) }))
    .filter(({ name }) => name)

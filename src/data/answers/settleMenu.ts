import type { FooterMenuLink, HeaderBlock } from '../records/content'
import { flagIfAny } from './flagOf'
import { listOf, type SentList } from './listOf'
import { plainText } from './plainText'
import { type Sent, settler } from './settler'

/** Links of a menu, which editors write as JSON. One without a name can't be shown and is left out. */
const menuWith =
  <Link extends { name: string }>(settle: (sent: Sent<Link>) => Link) =>
  (sent: SentList<Sent<Link>>): Link[] =>
    listOf(sent)
      .map(settle)
      .filter(({ name }) => name)

export const settleHeaderMenu = menuWith(settler<HeaderBlock['links'][number]>({ name: plainText }))

export const settleFooterColumn = menuWith(
  settler<FooterMenuLink>({
    name: plainText,
    category: flagIfAny,
    isDirect: flagIfAny,
    isSlugLink: flagIfAny,
    isPageLink: flagIfAny,
    disabled: flagIfAny,
  }),
)

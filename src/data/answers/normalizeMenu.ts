import type { FooterMenuLink, HeaderBlock } from '../records/content'
import { flagIfAny } from './flagOf'
import { listOf, type SentList } from './listOf'
import { normalizer, type Sent } from './normalizer'
import { plainText } from './plainText'

/** Links of a menu, which editors write as JSON. One without a name can't be shown and is left out. */
const menuWith =
  <Link extends { name: string }>(normalize: (sent: Sent<Link>) => Link) =>
  (sent: SentList<Sent<Link>>): Link[] =>
    listOf(sent)
      .map(normalize)
      .filter(({ name }) => name)

export const normalizeHeaderMenu = menuWith(normalizer<HeaderBlock['links'][number]>({ name: plainText }))

export const normalizeFooterColumn = menuWith(
  normalizer<FooterMenuLink>({
    name: plainText,
    category: flagIfAny,
    isDirect: flagIfAny,
    isSlugLink: flagIfAny,
    isPageLink: flagIfAny,
    disabled: flagIfAny,
  }),
)

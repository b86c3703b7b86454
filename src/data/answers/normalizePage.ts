import type { CmsPage } from '../records/content'
import { normalizer } from './normalizer'
import { plainText } from './plainText'

/** A page of the editors: its names are plain text, its content stays markup. */
export const normalizePage = normalizer<CmsPage>({
  title: plainText,
  content: content => content ?? '',
  content_heading: plainText,
  meta_title: plainText,
  meta_description: plainText,
})

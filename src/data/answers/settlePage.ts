import type { CmsPage } from '../records/content'
import { plainText } from './plainText'
import { settler } from './settler'

/** A page of the editors: its names are plain text, its content stays markup. */
export const settlePage = settler<CmsPage>({
  title: plainText,
  content: content => content ?? '',
  content_heading: plainText,
  meta_title: plainText,
  meta_description: plainText,
})

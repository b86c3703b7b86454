import { htmlDecode } from '@/core/parseMarkup'
import type { CmsPage } from '../records/content'
import { settler } from './settler'

const plainText = (sent?: string | null) => htmlDecode(sent ?? '')

/** A page of the editors: its names are plain text, its content stays markup. */
export const settlePage = settler<CmsPage>({
  title: plainText,
  content: content => content ?? '',
  content_heading: plainText,
  meta_title: plainText,
  meta_description: plainText,
})

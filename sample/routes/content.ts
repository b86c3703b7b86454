import type { CmsBlockItem, CmsPage } from '@/data/records/content'
import type { Answers } from '../answers'
import { footerMenu, headerLinks } from '../content/menus'

const read = (files: Record<string, unknown>) =>
  Object.entries(files as Record<string, string>).map(([file, text]) => ({
    identifier: file.replace(/^.*\/(pages|blocks)\/|\.html$/g, ''),
    text,
  }))

/** A page's file begins with its title and description. */
const pages = read(
  import.meta.glob('../content/pages/**/*.html', { query: '?raw', import: 'default', eager: true }),
).map(({ identifier, text }, index): CmsPage & { id: number; identifier: string } => {
  const [, title, description, content] =
    /<title>(.*?)<\/title>\s*<meta\s+name="description"\s+content="(.*?)"\s*\/?>\s*([\s\S]*)/.exec(text)!
  // The home page has the id that the app is configured for.
  const id = identifier === 'home' ? 2 : index + 10
  return { id, identifier, title, content, content_heading: title, meta_title: title, meta_description: description }
})

const blocks: (CmsBlockItem & { identifier: string })[] = [
  { identifier: 'vl_header', text: JSON.stringify({ links: headerLinks }) },
  { identifier: 'vl_footer_menu', text: JSON.stringify({ links: footerMenu }) },
  ...read(import.meta.glob('../content/blocks/**/*.html', { query: '?raw', import: 'default', eager: true })),
].map(({ identifier, text }, index) => ({ id: index + 1, identifier, content: text }))

const find = <T extends { id: number; identifier: string }>(items: T[], { key, '*': value }: Record<string, string>) =>
  items.find(item => (key === 'id' ? String(item.id) : item.identifier) === value)

export const content: Answers = {
  'GET /es/cms-page/:key/*': ({ params }) => find(pages, params),
  'GET /es/cms-block/:key/*': ({ params }) => find(blocks, params),
}

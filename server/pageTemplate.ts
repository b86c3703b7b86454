import type { RenderedPage } from '@/app/entry-server'

/** The client's build, by source module: its files and what they import. */
export type Manifest = Record<string, { file: string; css?: string[]; assets?: string[]; imports?: string[] }>
type Page = Pick<RenderedPage, 'html' | 'state' | 'head' | 'modules'>

const slots = /<\/head>|<div id="app">|<\/body>/g

export type PageTemplate = ReturnType<typeof createPageTemplate>

/** Puts rendered pages into the built index.html. */
export function createPageTemplate(
  indexHtml: string,
  manifest: Manifest,
  metaTags: { name: string; content: string }[],
) {
  const metas = metaTags
    .map(({ name, content }) => `<meta name="${escapeText(name)}" content="${escapeText(content)}">`)
    .join('')

  /** The drawn screens' own files: their styles have to be there before the first paint, their scripts soon after. */
  function links(modules: string[]) {
    const files = new Set<string>()
    const seen = new Set<string>()
    function collect(name: string) {
      const chunk = manifest[name]
      if (!chunk || seen.has(name)) return
      seen.add(name)
      chunk.imports?.forEach(collect)
      for (const file of [chunk.file, ...(chunk.css ?? [])]) if (!indexHtml.includes(`"/${file}"`)) files.add(file)
    }
    modules.forEach(collect)
    return [...files]
      .map(file => `<link rel="${file.endsWith('.css') ? 'stylesheet' : 'modulepreload'}" crossorigin href="/${file}">`)
      .join('')
  }

  return ({ html, state, head, modules }: Page, nonce: string) =>
    indexHtml.replace(slots, slot => {
      if (slot === '</head>') return metas + head + links(modules) + slot
      if (slot === '<div id="app">') return slot + html
      return `<script nonce="${nonce}">window.__INITIAL_STATE__=${state}</script>${slot}`
    })
}

const escapeText = (text: string) => text.replace(/[&"<>]/g, sign => `&#${sign.charCodeAt(0)};`)

import type { RenderedPage } from '@/app/entry-server'
import { escapeText } from '@/core/useHead'

/** The client's build, by source module: its files and what they import. */
export type Manifest = Record<string, { file: string; css?: string[]; assets?: string[]; imports?: string[] }>
type Page = Pick<RenderedPage, 'html' | 'state' | 'head' | 'modules' | 'lateModules'>

/** The page shows without its scripts: what is seen comes first. */
const afterPictures = 'fetchpriority="low"'
/** The link keeps the build's loader from fetching the file once more, and the browser from fetching it at all. */
const inlineStyles = (file: string, text: string) =>
  `<style>${text.trim()}</style><link rel="stylesheet" disabled crossorigin href="/${file}">`
/** The app's own script may be lost on the way: then there is nobody else to ask for it again. */
const askAgain = `addEventListener("error",({target:lost})=>{
if(lost.type=="module")setTimeout(()=>{const script=document.createElement("script")
script.type="module";script.src=lost.src;document.head.append(script)},2000)},true)`
/** The button that was pressed before the app was there: it presses that again. */
const keepPress = `onclick=({target})=>{window.earlyPress=target.closest("button")}`

/** In characters. */
const longStyles = 20_000

const slots = /<\/head>|<div id="app">|<\/body>/g

export type PageTemplate = ReturnType<typeof createPageTemplate>

/**
 * Puts rendered pages into the built index.html. Styles stand in the page itself: it paints without waiting for further
 * files.
 */
export function createPageTemplate(
  builtHtml: string,
  manifest: Manifest,
  metaTags: { name: string; content: string }[],
  readStyles: (file: string) => string,
) {
  const styles = new Map(
    Object.values(manifest).flatMap(({ css = [] }) => css.map(file => [file, inlineStyles(file, readStyles(file))])),
  )
  const indexHtml = builtHtml
    .replace(/<link rel="stylesheet"[^>]* href="\/(.+?)">/g, (link, file) => styles.get(file) ?? link)
    .replace('<script type="module"', `$& ${afterPictures}`)
  const metas = metaTags
    .map(({ name, content }) => `<meta name="${escapeText(name)}" content="${escapeText(content)}">`)
    .join('')

  /**
   * What the drawn screens need: their styles for the first paint, their scripts soon after, unless they come later. The
   * long styles of what comes later, such as those of the editors' texts, are files that load behind the page.
   */
  function links(modules: string[], lateModules: string[]) {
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
    const early = new Set(files)
    lateModules.forEach(collect)
    let inHead = ''
    let atEnd = ''
    for (const file of files) {
      const text = styles.get(file)
      if (text && (early.has(file) || text.length < longStyles)) inHead += text
      else if (text) atEnd += `<link rel="stylesheet" crossorigin href="/${file}">`
      else if (early.has(file)) inHead += `<link rel="modulepreload" ${afterPictures} crossorigin href="/${file}">`
    }
    return { inHead, atEnd }
  }

  return ({ html, state, head, modules, lateModules }: Page, nonce: string) => {
    const { inHead, atEnd } = links(modules, lateModules)
    return indexHtml.replace(slots, slot => {
      if (slot === '</head>')
        return `<script nonce="${nonce}">${askAgain}
${keepPress}</script>${metas}${head}${inHead}${slot}`
      if (slot === '<div id="app">') return slot + html
      return `<script nonce="${nonce}">window.__INITIAL_STATE__=${state}</script>${atEnd}${slot}`
    })
  }
}

import type { RenderedPage } from '@/app/entry-server'
import { escapeText } from '@/core/useHead'
import { userTokenKey } from '@/data/storage/userKeys'
import { pressable } from '@/ui/pressable'
import type { ComponentStyles } from '../tools/listStyles'

/** The client's build, by source module: its files and what they import. */
export type Manifest = Record<string, { file: string; css?: string[]; assets?: string[]; imports?: string[] }>
type Page = Pick<RenderedPage, 'html' | 'state' | 'head' | 'modules' | 'lateModules'>

/** Scripts come after the pictures: the page shows without them. */
const afterPictures = 'fetchpriority="low"'
/** The page has these styles already: with this link neither the build's loader nor the browser loads the file. */
const wholeFile = (file: string) => `<link rel="stylesheet" disabled crossorigin href="/${file}">`
/** Loads the app's own script again if it was lost on the way: nothing else is there yet that could. */
const askAgain = `addEventListener("error",({target:lost})=>{
if(lost.type=="module")setTimeout(()=>{const script=document.createElement("script")
script.type="module";script.src=lost.src;document.head.append(script)},2000)},true)`
/** Notes which buttons are pressed before the app has started. They look pressed until it presses them again. */
const keepPresses = `earlyPresses=[];onclick=({target})=>{const button=target.closest("${pressable}")
earlyPresses.push(button);if(button)button.dataset.waits=""}`
/** Before the app has started, a form would reload the page and lose what was typed. The app sends it later. */
const keepForms = 'onsubmit=event=>event.preventDefault()'
/** Keeps what a link brings: an early press may leave the page before the app has read that (`BroughtByLink.vue`). */
const keepBrought = `try{for(const [name,value] of new URLSearchParams(location.search))
if(/^(coupon|confirmed)$/.test(name))sessionStorage[name]=value}catch{}`
/** Before the app has started, "back" may change only the address: this loads the page that belongs to it. */
const openBefore = 'onpopstate=({state})=>{if(state){isLeaving=true;location.reload()}}'
/** Pages come as guests see them. This mark tells styles that a customer is signed in, before the app has started. */
const markMember = `try{if(localStorage["${userTokenKey}"])document.documentElement.dataset.member=""}catch{}`

/** In characters. */
const longStyles = 20_000

const slots = /<script type="importmap"|<\/head>|<div id="app">|<\/body>/g

export type PageTemplate = ReturnType<typeof createPageTemplate>

/**
 * Puts rendered pages into the built index.html. Styles stand in the page itself: it paints without waiting for further
 * files.
 */
export function createPageTemplate(
  builtHtml: string,
  manifest: Manifest,
  metaTags: { name: string; content: string }[],
  { files: styles, of: stylesOf }: ComponentStyles,
) {
  const indexHtml = builtHtml
    .replace(/<link rel="stylesheet"[^>]* href="\/(.+?)">/g, (link, file) =>
      styles[file] ? `<style>${Object.values(styles[file]).join('')}</style>${wholeFile(file)}` : link,
    )
    .replaceAll('<script type="module"', `$& ${afterPictures}`)
  const isInIndex = (file: string) => indexHtml.includes(`="/${file}"`)
  const otherStyles = Object.entries(styles).filter(([file]) => !isInIndex(file))
  const metas = metaTags
    .map(({ name, content }) => `<meta name="${escapeText(name)}" content="${escapeText(content)}">`)
    .join('')

  /** Files that the page needs soon after the first paint. Sleeping parts (`sleepingBlocks.ts`) load theirs themselves. */
  function findFiles(modules: string[]) {
    const files = new Set<string>()
    const seen = new Set<string>()
    function collect(name: string) {
      const chunk = manifest[name]
      if (!chunk || seen.has(name)) return
      seen.add(name)
      chunk.imports?.forEach(collect)
      for (const file of [chunk.file, ...(chunk.css ?? [])]) if (!isInIndex(file)) files.add(file)
    }
    modules.forEach(collect)
    return files
  }

  /**
   * A short stylesheet stands in the page whole, of a long one what the page's components need; the file loads later.
   * Long styles of sleeping parts alone, such as those of the editors' texts, are linked at the page's end.
   */
  function writeLinks(modules: string[], lateModules: string[]) {
    const files = findFiles(modules)
    const early = new Set(modules.flatMap(name => stylesOf[name] ?? []))
    const drawn = new Set([...early, ...lateModules.flatMap(name => stylesOf[name] ?? [])])
    let inHead = ''
    let atEnd = ''
    for (const [file, texts] of otherStyles) {
      const all = Object.entries(texts)
      const isShort = all.reduce((sum, [, text]) => sum + text.length, 0) < longStyles
      const found = all.filter(([name]) => drawn.has(name) || (isShort && files.has(file)))
      if (found.some(([name, text]) => text.length > longStyles && !early.has(name))) {
        atEnd += `<link rel="stylesheet" crossorigin href="/${file}">`
      } else if (found.length) {
        inHead += `<style>${found.map(([, text]) => text).join('')}</style>`
        if (found.length === all.length) inHead += wholeFile(file)
      }
    }
    for (const file of files) {
      if (!styles[file]) inHead += `<link rel="modulepreload" ${afterPictures} crossorigin href="/${file}">`
      else if (!inHead.includes(file))
        inHead += `<link rel="preload" as="style" ${afterPictures} crossorigin href="/${file}">`
    }
    return { inHead, atEnd }
  }

  return ({ html, state, head, modules, lateModules }: Page, nonce: string) => {
    const { inHead, atEnd } = writeLinks(modules, lateModules)
    return indexHtml.replace(slots, slot => {
      if (slot === '</head>')
        return `<script nonce="${nonce}">${askAgain}
${keepPresses}
${keepForms}
${openBefore}
${keepBrought}
${markMember}</script>${metas}${head}${inHead}${slot}`
      if (slot === '<div id="app">') return slot + html
      if (slot.startsWith('<script')) return `${slot} nonce="${nonce}"`
      return `<script nonce="${nonce}">window.__INITIAL_STATE__=${state}</script>${atEnd}${slot}`
    })
  }
}

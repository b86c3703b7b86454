import type { RenderedPage } from '@/app/entry-server'
import { escapeText } from '@/core/useHead'
import { userTokenKey } from '@/data/storage/userKeys'
import { pressable } from '@/ui/pressable'
import type { ComponentStyles } from '../tools/listStyles'

/** The client's build, by source module: its files and what they import. */
export type Manifest = Record<string, { file: string; css?: string[]; assets?: string[]; imports?: string[] }>
type Page = Pick<RenderedPage, 'html' | 'state' | 'head' | 'modules' | 'lateModules'>

/** The page shows without its scripts: what is seen comes first. */
const afterPictures = 'fetchpriority="low"'
/** The link keeps the build's loader from fetching the file once more, and the browser from fetching it at all. */
const wholeFile = (file: string) => `<link rel="stylesheet" disabled crossorigin href="/${file}">`
/** The app's own script may be lost on the way: then there is nobody else to ask for it again. */
const askAgain = `addEventListener("error",({target:lost})=>{
if(lost.type=="module")setTimeout(()=>{const script=document.createElement("script")
script.type="module";script.src=lost.src;document.head.append(script)},2000)},true)`
/** The buttons that were pressed before the app was there: they look pressed until the app presses them again. */
const keepPresses = `earlyPresses=[];onclick=({target})=>{const button=target.closest("${pressable}")
earlyPresses.push(button);if(button)button.dataset.waits=""}`
/** Its button is pressed again once the form is alive. Until then the browser would load the page anew, without what was typed. */
const keepForms = 'onsubmit=event=>event.preventDefault()'
/** What a link brings besides its page: an early press may lead on before the app has seen it (`BroughtByLink.vue`). */
const keepBrought = `try{for(const [name,value] of new URLSearchParams(location.search))
if(/^(coupon|confirmed)$/.test(name))sessionStorage[name]=value}catch{}`
/** Before the app is there, "back" to a page of the same visit changes only the address: its page is loaded then. */
const openBefore = 'onpopstate=({state})=>{if(state){isLeaving=true;location.reload()}}'
/** Pages come as guests see them. Styles find out by this mark that a customer is signed in, before the app is there. */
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

  /** What the drawn screens need soon after the first paint. Parts that sleep ask for their files themselves. */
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
   * Of a long stylesheet the page has what its components need, and the rest comes behind it. Long styles of parts that
   * sleep, such as those of the editors' texts, come behind it as a whole.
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

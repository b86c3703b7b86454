import type { RenderedPage } from '@/app/entry-server'
import { escapeText } from '@/core/useHead'
import { userTokenKey } from '@/data/storage/userKeys'
import { pressable } from '@/ui/pressable'
import type { ComponentStyles } from '../tools/listStyles'

/** The client's build, by source module: its files and what they import. */
export type Manifest = Record<string, { file: string; css?: string[]; assets?: string[]; imports?: string[] }>
type Page = Pick<RenderedPage, 'html' | 'state' | 'head' | 'modules' | 'lateModules'>

/** The page has these styles already: with this link neither the build's loader nor the browser loads the file. */
const wholeFile = (file: string) => `<link rel="stylesheet" disabled crossorigin href="/${file}">`
/** Scripts and further styles come after the pictures: the page shows without them. */
const afterPictures = 'fetchpriority="low"'
/**
 * Most browsers remember for good that a script was lost on the way, and refuse whatever imports it. So a script is first
 * loaded into the browser's cache, which can be repeated. Late scripts come in the same way (`tools/askAgain.ts`).
 */
const keepFile = `kept={};keepFile=address=>kept[address]??=fetch(address,{priority:"low"}).then(async answer=>{
if(!answer.ok)throw Error(answer.status+" "+address)
await answer.arrayBuffer()}).catch(loss=>{delete kept[address];throw loss})`
/**
 * Loads the page's scripts, and starts the app once the page is whole and the app's own scripts are there. A browser may
 * have kept a page for longer than the server has its files, or may have no room to keep a script, which is then loaded
 * twice and can still be lost: such a page reloads once, unless something is typed there.
 */
const startApp = (own: string[], others: string[]) => `{const keep=(file,pause=500)=>
keepFile(location.origin+"/"+file).catch(async({message})=>{
if(/^404/.test(message))openAnew()
await new Promise(end=>setTimeout(end,pause));return keep(file,pause*2)})
const openAnew=()=>{if(onclick&&performance.getEntriesByType("navigation")[0].type!="reload"
&&[...document.querySelectorAll("input:not([type=checkbox],[type=radio]),textarea")]
.every(field=>field.value==field.defaultValue))location.reload()}
const isWhole=new Promise(end=>addEventListener("DOMContentLoaded",end))
const own=${JSON.stringify(own)}
Promise.all([isWhole,...own.map(file=>keep(file))]).then(()=>{const script=document.createElement("script")
script.type="module";script.src="/"+own[0];script.onerror=openAnew;document.head.append(script)})
for(const file of ${JSON.stringify(others)})keep(file)}`
/** Asks again for a stylesheet at the page's end. Those of late scripts are asked for again with them. */
const keepStyles = `addEventListener("error",({target:link})=>{
if(link.rel=="stylesheet"&&link.parentNode==document.body)setTimeout(()=>link.replaceWith(link.cloneNode()),2000)},true)`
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

/** The build's tags for the app's own scripts. Pages of single components and those that Vite serves have none. */
const ownScripts =
  /<(?:script type="module"|link rel="modulepreload") crossorigin (?:src|href)="\/(.+?)">(?:<\/script>)?/g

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
    .replace(ownScripts, '')
  const own = [...new Set([...builtHtml.matchAll(ownScripts)].map(([, file]) => file!))]
  const isInIndex = (file: string) => own.includes(file) || indexHtml.includes(`="/${file}"`)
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
      if (styles[file] && !inHead.includes(file))
        inHead += `<link rel="preload" as="style" ${afterPictures} crossorigin href="/${file}">`
    }
    return { inHead, atEnd, scripts: [...files].filter(file => !styles[file]) }
  }

  return ({ html, state, head, modules, lateModules }: Page, nonce: string) => {
    const { inHead, atEnd, scripts } = writeLinks(modules, lateModules)
    return indexHtml.replace(slots, slot => {
      if (slot === '</head>')
        return `<script nonce="${nonce}">${keepFile}
${own.length ? startApp(own, scripts) : ''}
${keepStyles}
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

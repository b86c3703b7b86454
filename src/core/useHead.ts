import {
  type App,
  type InjectionKey,
  inject,
  type MaybeRefOrGetter,
  onActivated,
  onBeforeUnmount,
  onDeactivated,
  shallowReactive,
  toValue,
  watchEffect,
} from 'vue'
import { isServer } from './application'

/** A `key` tells entries apart that have no `name`, `property` or `rel`, and is not written. */
type Attributes = Record<string, string>

interface HeadInput {
  title?: MaybeRefOrGetter<string | undefined>
  meta?: MaybeRefOrGetter<Attributes[]>
  link?: MaybeRefOrGetter<Attributes[]>
}

/** What the components on screen say of the page; of two that say the same thing, the inner one counts. */
export function createHead() {
  const entries = shallowReactive(new Set<HeadInput>())

  function read() {
    const tags = new Map<string, string>()
    let title = ''
    for (const entry of entries) {
      title = toValue(entry.title) || title
      for (const element of ['meta', 'link'] as const) {
        for (const { key, ...attributes } of toValue(entry[element]) ?? []) {
          const written = Object.entries(attributes).map(([name, value]) => ` ${name}="${escapeText(value)}"`)
          const name = key ?? attributes.name ?? attributes.property ?? attributes.rel!
          tags.set(name, `<${element} data-head=""${written.join('')}>`)
        }
      }
    }
    return { title, tags: [...tags.values()].join('') }
  }

  /** The page that goes and the one that comes speak in the same moment: the last word is written. */
  let latest: ReturnType<typeof read> | undefined
  function apply() {
    if (!latest) queueMicrotask(write)
    latest = read()
  }
  function write() {
    const { title, tags } = latest!
    latest = undefined
    document.title = title
    const old = new Map(Array.from(document.head.querySelectorAll('[data-head]'), tag => [tag.outerHTML, tag]))
    const template = document.createElement('template')
    template.innerHTML = tags
    for (const tag of [...template.content.children]) if (!old.delete(tag.outerHTML)) document.head.append(tag)
    for (const tag of old.values()) tag.remove()
  }

  const head = {
    add(entry: HeadInput) {
      // The first entry starts it, so that what a server wrote stays until there is something to say.
      if (!isServer && !entries.size) watchEffect(apply, { flush: 'post' })
      entries.add(entry)
      return () => entries.delete(entry)
    },
    /** For a page rendered on the server. */
    render() {
      const { title, tags } = read()
      return `<title>${escapeText(title)}</title>${tags}`
    },
    install: (app: App) => void app.provide(injectionKey, head),
  }
  return head
}

export type Head = ReturnType<typeof createHead>
const injectionKey: InjectionKey<Head> = Symbol('head')

/** For texts and attributes in HTML. */
export const escapeText = (text: string) => text.replace(/[&"<>]/g, sign => `&#${sign.charCodeAt(0)};`)

/** Sets the page's title, meta tags and links while the component stands. Values may be refs or functions. */
export function useHead(entry: HeadInput) {
  const head = inject(injectionKey)!
  let remove: (() => void) | undefined = head.add(entry)
  const hide = () => {
    remove?.()
    remove = undefined
  }
  onBeforeUnmount(hide)
  onDeactivated(hide)
  onActivated(() => {
    remove ??= head.add(entry)
  })
}

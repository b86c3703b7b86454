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

/** A `key` identifies an entry without `name`, `property` or `rel`. It isn't written into the page. */
type Attributes = Record<string, string>

interface HeadInput {
  title?: MaybeRefOrGetter<string | undefined>
  meta?: MaybeRefOrGetter<Attributes[]>
  link?: MaybeRefOrGetter<Attributes[]>
}

/** Title, meta tags and links of all components on screen. Where two set the same one, the inner component's counts. */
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

  /** One page's entries go and the next one's come in the same moment: only the result is written. */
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
      // Starts with the first entry: until then the server's tags stay.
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

/** Sets the page's title, meta tags and links while the component is shown. Values may be refs or functions. */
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

import { camelize, computed, defineComponent, h, type PropType, reactive, useId, type VNodeChild } from 'vue'
import { RouterLink } from 'vue-router'
import { ownValue } from '@/core/ownValue'
import './markup.css'
import { type Piece, parseMarkup, type Tag } from '@/core/parseMarkup'
import { useCityPrefix } from '../city/useCityPrefix'
import { allowed, elements, removed } from './allowed'
import { answer } from './answer'
import { isShopPage } from './editorsAddress'
import { keepProportions } from './keepProportions'
import { scopeStyles } from './styles'

const valueIn = (record: unknown, key: string) => ownValue<unknown>(Object(record), key)

/**
 * Draws HTML that the server delivers. It stays data: `allowed` says what it may hold, `answer` what it may ask.
 * Pages show it as `ServerMarkup`; this is for a few links in the page's frame, which need no stylesheet of 9 KB.
 * A slot draws the placeholder of its name, "{timer}", and the element of its name, `<look-slider :slide-fields="…">`.
 */
export default defineComponent({
  props: {
    html: { type: [String, Array, null] as PropType<string | Piece[] | null>, default: '' },
    /** Values for "{{name}}", and the flags by which sections and tabs open. The city's prefix is known without them. */
    data: { type: Object as PropType<object>, default: () => ({}) },
  },
  setup(props, { emit, slots }) {
    const scope = `markup-${useId()}`
    const pieces = computed(() => (typeof props.html === 'string' ? parseMarkup(props.html) : (props.html ?? [])))
    const chosen = computed(() => pieces.value && reactive(new Map<string, unknown>())) // by clicks, until the next text
    const { cityPrefix } = useCityPrefix()
    const data = computed(() => ({ city_prefix: cityPrefix.value, prefix_url: cityPrefix.value, ...props.data }))
    const read = (path: string) => chosen.value.get(path) ?? path.split('.').reduce<unknown>(valueIn, data.value)
    const ask = (question: string) => answer(question, read)
    const fill = (text: string) => text.replace(/\{\{([^{}]+)\}\}/g, (all, name: string) => String(ask(name) ?? all))

    function draw(pieces: Piece[], isInLink = false): VNodeChild[] {
      let shown = true // what the last `v-if` said, for the `v-else` behind it
      return pieces.flatMap(piece => {
        if (typeof piece === 'string') return drawText(piece)
        if (piece.name === 'style') return [h('style', { innerHTML: scopeStyles(piece.children.join(''), scope) })]
        if (removed.has(piece.name)) return []
        const condition = piece.attributes['v-if'] ?? piece.attributes['v-show']
        const hidden = 'v-else' in piece.attributes ? shown : condition !== undefined && !ask(condition)
        if (condition !== undefined) shown = !hidden
        return drawElement(piece, hidden, isInLink)
      })
    }

    function drawText(text: string): VNodeChild[] {
      if (!text.includes('{')) return [text]
      const parts = fill(text).split(/\{([a-z][\w-]*)\}/i)
      return parts.flatMap<VNodeChild>((part, i) => (i % 2 ? (ownValue(slots, part)?.() ?? `{${part}}`) : part))
    }

    function drawElement({ name, attributes, children }: Tag, hidden: boolean, isInLink: boolean): VNodeChild[] {
      const isLink = /^(a|router-link)$/.test(name)
      const inside = () => (name === 'iframe' ? [] : draw(children, isInLink || isLink))
      const values = Object.entries(attributes).map(([key, text]): [string, unknown] =>
        /^(v-bind)?:/.test(key) ? [key.slice(key.indexOf(':') + 1), ask(fill(text))] : [key, fill(text)],
      )
      const slot = ownValue(slots, name)
      if (slot && !hidden)
        return slot({ ...Object.fromEntries(values.map(([key, value]) => [camelize(key), value])), inside })
      if (slot || !elements.has(name) || (isLink && isInLink)) return hidden ? [] : inside()

      const given: Record<string, unknown> =
        name === 'img' ? { loading: 'lazy' } : name === 'button' ? { class: 'editors-button' } : {}
      for (const [key, value] of values) {
        const kept = key === 'class' ? [given.class, value] : allowed(name, key, value)
        if (kept !== undefined) given[key] = kept
      }
      if (given['data-src']) given.src = allowed(name, 'src', given['data-src']) // a picture that the author marked as lazy
      if (isLink && attributes.name) given.id ??= allowed(name, 'id', attributes.name) // the target of "#name"
      if (name === 'iframe') {
        if (!given.src) return []
        given.style = keepProportions(given)
      }
      if (hidden) given.hidden = true
      const { href, to = href, ...rest } = given
      const action = attributes['@click'] ?? attributes['@click.prevent']
      if (action) {
        const { onClick, ...button } = pressed(action, 'data-toggle' in attributes)
        // A heading stays one, with the button in it.
        if (/^h\d$/.test(name)) return [h(name, { ...rest, onClick }, h('span', button, inside()))]
        return [h(name, { ...rest, ...button, onClick }, inside())]
      }
      if (isLink && isShopPage(String(to))) return [h(RouterLink, { ...rest, to: String(to) }, inside)]
      const content = inside()
      const drawn = h(name, given, content.length === 1 && typeof content[0] === 'string' ? content[0] : content)
      return [name === 'table' ? h('div', { class: 'table-place' }, drawn) : drawn]
    }

    /** What `collapseList.terms = !collapseList.terms`, `activeTab = 'men'` or `$emit('init-video')` makes of an element. */
    function pressed(action: string, isTab: boolean) {
      const [, path = '', value = ''] = /^\s*([\w.]+) *=([^=].*)/.exec(action) ?? []
      const onClick = () => (path ? chosen.value.set(path, ask(value)) : emit(action.replace(/^\$emit\('|'\)$/g, '')))
      const onKeydown = (event: KeyboardEvent) => {
        if (event.target !== event.currentTarget || !/^(Enter| )$/.test(event.key)) return
        event.preventDefault() // the space bar would scroll
        onClick()
      }
      const tab = { role: 'tab', 'aria-selected': read(path) === ask(value) }
      const button = { role: 'button', 'aria-expanded': path ? !!read(path) : undefined }
      return { tabindex: 0, ...(isTab ? tab : button), onClick, onKeydown }
    }

    return () => h('div', { class: ['server-markup', scope] }, draw(pieces.value))
  },
})

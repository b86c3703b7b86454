import {
  type Component,
  defineAsyncComponent,
  defineComponent,
  getCurrentInstance,
  type HydrationStrategy,
  h,
  hydrateOnVisible,
  provide,
  type Ref,
  ref,
  ssrContextKey,
  useSSRContext,
} from 'vue'
import { routeLocationKey, useRoute } from 'vue-router'
import { isServer } from '@/core/application'
import { whenIdle } from '@/core/whenIdle'
import { isNewcomer } from '@/data/isNewcomer'
import type { Store } from '@/data/store'
import { firstInteraction } from './firstInteraction'
import { firstPictureOrTouch } from './firstPicture'
import { loadAsync, loadBlock, loadedBy, whenShown } from './whenShown'

type Load = () => Promise<{ default: Component }>

/**
 * A block below the first screen. The server draws it; in the browser its script is loaded when it comes near the
 * window. Until then it shows what the server drew, whatever becomes of its props. Give it what it shows as props, not
 * through slots.
 */
export function whenNear<Block extends Component>(
  load: () => Promise<{ default: Block }>,
  rootMargin = '400px',
): Block {
  return (isServer ? drawnOnServer(load) : asleep(load, hydrateWhenNear(rootMargin))) as Component as Block
}

/**
 * The same for a block in the first screen that can wait until the customer first does something: links work before.
 * One that moves by itself names the milliseconds after which it wakes in any case.
 */
export function whenTouched<Block extends Component>(
  load: () => Promise<{ default: Block }>,
  { atLatest }: { atLatest?: number } = {},
): Block {
  return (isServer ? drawnOnServer(load) : asleep(load, hydrateWhenTouched(atLatest))) as Component as Block
}

/**
 * The main part of a page, made where its screen's file is. For a newcomer nothing in it will change by itself: it wakes
 * when they first do something, or when the page has settled. For everybody else it is there from the start. One that
 * phones never show says so.
 */
export function whenUsed<Block extends Component>(
  load: () => Promise<{ default: Block }>,
  { isWideOnly = false } = {},
): Block {
  if (isServer) return drawnOnServer(load) as Component as Block
  const part = asleep(load, (wake, forEachElement) => {
    if (!isPageAsleep) return wake()
    sleepingParts.push(part)
    return hydrateWhenTouched(5000)(wake, forEachElement)
  })
  mainParts.push({ part, isWideOnly })
  return part as Component as Block
}
const mainParts: { part: Component; isWideOnly: boolean }[] = []
/** Of the first page. What changes something that all pages show, such as the city, wakes them before. */
export const sleepingParts: Component[] = []
let isPageAsleep = false
let endSleep: () => void
const sleepEnds = new Promise<void>(resolve => {
  endSleep = resolve
})

/** Before a page from the server comes alive: what has to wake with it is loaded, so that it finds all as it was drawn. */
export async function wakeMainParts(store: Store, isComplete: boolean) {
  const { 'client-device/isMobile': isMobile } = store.getters
  const isAsDrawn = isMobile === innerWidth < 768
  isPageAsleep = isComplete && isAsDrawn && isNewcomer(store)
  if (isPageAsleep) return
  // The file of one part may bring others.
  for (const { part, isWideOnly } of mainParts) if (!isMobile || !isWideOnly) await loadBlock(part)
}

/** Before the page's data changes: a part that sleeps still would take the new data for what the server drew. */
export async function wakeMainPart(...parts: Component[]) {
  endSleep()
  await Promise.all(parts.map(loadBlock))
  await new Promise(resolve => setTimeout(resolve))
}

/** What lies just below the first screen takes nothing from its large picture. */
const hydrateWhenNear =
  (rootMargin: string): HydrationStrategy =>
  (hydrate, forEachElement) => {
    let stop: ReturnType<HydrationStrategy>
    let isOver = false
    firstPictureOrTouch().then(() => {
      if (!isOver) stop = hydrateOnVisible({ rootMargin })(hydrate, forEachElement)
    })
    return () => {
      isOver = true
      stop?.()
    }
  }

const hydrateWhenTouched =
  (atLatest?: number): HydrationStrategy =>
  (hydrate, forEachElement) => {
    let isDone = false
    const wake = () => {
      if (!isDone) hydrate()
      isDone = true
    }
    // What is touched wakes first; all else waits until that has been answered.
    const wakeNow = () => setTimeout(wake)
    forEachElement(element => {
      for (const sign of ['pointerdown', 'click'])
        element.addEventListener(sign, wakeNow, { capture: true, once: true })
      firstInteraction().then(target => element.contains(target) && wakeNow())
    })
    firstInteraction().then(() => whenIdle(wake))
    sleepEnds.then(wake)
    const timer = atLatest && setTimeout(wake, atLatest)
    return () => {
      isDone = true
      clearTimeout(timer)
    }
  }

/** Its styles are needed at once, its scripts are not: the page's template tells them apart. */
function drawnOnServer(load: Load) {
  const block = defineAsyncComponent(load)
  const same = defineAsyncComponent(async () => block)
  return defineComponent({
    inheritAttrs: false,
    setup(_, { attrs, slots }) {
      const page = useSSRContext<{ modules: Set<string>; lateModules?: Set<string> }>()!
      page.lateModules ??= new Set()
      provide(ssrContextKey, { ...page, modules: page.lateModules })
      return () => h(same, attrs, slots)
    },
  })
}

function asleep(load: Load, hydrate: HydrationStrategy) {
  const block = whenShown(load)
  // The code of an async component loads before it is asked when to come alive: hence the second one around it.
  const late = defineAsyncComponent({ loader: async () => block, hydrate })
  const sleeper = defineComponent({
    inheritAttrs: false,
    setup(_, { attrs }) {
      const isAlive = ref(false)
      const first = { ...attrs }
      holdRoute(isAlive)
      const { vnode } = getCurrentInstance()!
      // Who presses a button before its script is there doesn't have to press again.
      let pressed: HTMLElement | null = null
      const press = ({ target }: Event) => {
        delete pressed?.dataset.waits
        pressed = (target as Element).closest('button')
        if (pressed) pressed.dataset.waits = ''
      }
      const sleep = new AbortController()
      for (const element of drawnElements(vnode.el as Node | null))
        element.addEventListener('click', press, { signal: sleep.signal })
      const onVnodeMounted = () => {
        isAlive.value = true
        sleep.abort()
        // Vue ignores a click in the very millisecond in which its listeners came.
        setTimeout(() => pressAgain(pressed), 5)
      }
      // No slots: with them every change around the block would draw it anew, before its code is there.
      return () => h(late, { ...(isAlive.value ? attrs : first), onVnodeMounted })
    },
  })
  return loadedBy(sleeper, () => Promise.all([loadBlock(block), loadAsync(late)]))
}

/** A block finds the address, too, as the server drew it: its links follow once it is alive. */
function holdRoute(isAlive: Ref<boolean>) {
  const route = useRoute()
  const first = { ...route }
  provide(routeLocationKey, new Proxy(first, { get: (_, key) => Reflect.get(isAlive.value ? route : first, key) }))
}

/** The button looked pressed while it waited for its script; now it acts. */
export function pressAgain(button?: HTMLElement | null) {
  delete button?.dataset.waits
  if (button?.isConnected) button.click()
}

/** What the server drew of a block: one element, or several between two marks. */
function drawnElements(start: Node | null) {
  const elements: Element[] = []
  let depth = 0
  for (let node = start; node; node = node.nextSibling) {
    if (node instanceof Element) elements.push(node)
    else if (node instanceof Comment) depth += { '[': 1, ']': -1 }[node.data] ?? 0
    if (!depth) break
  }
  return elements
}

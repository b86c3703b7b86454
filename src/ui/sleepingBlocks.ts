import {
  type Component,
  // biome-ignore lint/style/noRestrictedImports: what it loads here was asked for by whenShown
  defineAsyncComponent,
  defineComponent,
  getCurrentInstance,
  type HydrationStrategy,
  h,
  hydrateOnVisible,
  onActivated,
  onBeforeUnmount,
  onDeactivated,
  provide,
  type Ref,
  ref,
  ssrContextKey,
  useSSRContext,
} from 'vue'
import { routeLocationKey, useRoute } from 'vue-router'
import { getStore, isServer } from '@/core/application'
import { whenIdle } from '@/core/whenIdle'
import { isNewcomer } from '@/data/isNewcomer'
import type { Store } from '@/data/store'
import { firstInteraction } from './firstInteraction'
import { firstPictureOrTouch } from './firstPicture'
import { holdPresses } from './holdPresses'
import { isHydrating } from './isHydrating'
import { type Load, loadAsync, loadBlock, loadedBy, readyBlock, whenShown } from './whenShown'

/**
 * A block below the first screen. The server draws it; in the browser its script is loaded when it comes near the
 * window. Until then it shows what the server drew, whatever becomes of its props: give it a `key` if it may come to show
 * another thing, and what it shows as props, not through slots.
 */
export const whenNear = <Block extends Component>(load: Load<Block>, rootMargin = '400px') =>
  sleeping(load, wakeWhenNear(rootMargin))

/**
 * The same for a block in the first screen that can wait until the customer first does something: links work before.
 * One that moves by itself names the milliseconds after which it wakes in any case.
 */
export const whenTouched = <Block extends Component>(load: Load<Block>, { atLatest }: { atLatest?: number } = {}) =>
  sleeping(load, wakeWhenTouched(atLatest))

/**
 * The main part of a page, made where its screen's file is. For a newcomer nothing in it will change by itself: it wakes
 * when they first do something, or when the page has settled. For everybody else it is there from the start. One that
 * not all customers see says who does.
 */
export function whenUsed<Block extends Component>(load: Load<Block>, isSeen: (store: Store) => boolean = () => true) {
  const part = sleeping(load, wakeWhenTouched(5000), true)
  mainParts.push({ part, isSeen })
  return part
}
const mainParts: { part: Component; isSeen: (store: Store) => boolean }[] = []
const sleepingParts = new Set<Component>()
let isPageAsleep = false
let endSleep: () => void
const sleepEnds = new Promise<void>(resolve => {
  endSleep = resolve
})

/** Before a page from the server comes alive: what has to wake with it is loaded, so that it finds all as it was drawn. */
export async function wakeMainParts(store: Store, isComplete: boolean) {
  const isAsDrawn = store.getters['client-device/isMobile'] === innerWidth < 768
  isPageAsleep = isComplete && isAsDrawn && isNewcomer(store)
  if (!isPageAsleep) await loadMainParts(store)
}

async function loadMainParts(store: Store) {
  // The file of one part may bring others.
  for (const { part, isSeen } of mainParts) if (isSeen(store)) await loadBlock(part)
}

let innerParts: Promise<void> | undefined
/** A main part wakes with those inside it: what is pressed there acts in the order of the presses. */
function loadInnerParts() {
  innerParts ??= loadMainParts(getStore()).then(
    () => {
      isPageAsleep = false
    },
    () => {
      innerParts = undefined // they sleep on until their scripts are there
    },
  )
  return innerParts
}

/** Before data changes that the page shows: a part that sleeps still would take the new data for what the server drew. */
export async function wakeAll() {
  endSleep()
  await Promise.all([...sleepingParts].map(loadBlock))
  if (sleepingParts.size) await loadInnerParts()
  await new Promise(resolve => setTimeout(resolve))
}

/**
 * For a component's setup: one of many in a row, whose script comes with the row. It wakes when it is in view, since a
 * phone is slow. The server wraps it too, or `useId` would count differently there.
 */
export const whenInView = <Block extends Component>(block: Block): Block =>
  isServer || isHydrating() ? defineAsyncComponent({ loader: async () => block, hydrate: wakeInView }) : block

/** Each in a task of its own: taps are answered in between. */
const wakeInView: HydrationStrategy = (wake, forEachElement) => {
  const observer = new IntersectionObserver(entries => {
    if (!entries.some(({ isIntersecting }) => isIntersecting)) return
    observer.disconnect()
    setTimeout(wake)
  })
  forEachElement(element => observer.observe(element))
  return () => observer.disconnect()
}

/** What lies just below the first screen takes nothing from its large picture. */
const wakeWhenNear =
  (rootMargin: string): HydrationStrategy =>
  (wake, forEachElement) => {
    let stop: ReturnType<HydrationStrategy>
    let isOver = false
    firstPictureOrTouch().then(() => {
      if (!isOver) stop = hydrateOnVisible({ rootMargin })(wake, forEachElement)
    })
    return () => {
      isOver = true
      stop?.()
    }
  }

const wakeWhenTouched =
  (atLatest?: number): HydrationStrategy =>
  (wake, forEachElement) => {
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
    return () => clearTimeout(timer)
  }

/**
 * Only what the server drew sleeps. Elsewhere the block stands there at once, so that the way back ends where the
 * customer was.
 */
function sleeping<Block extends Component>(load: Load<Block>, whenToWake: HydrationStrategy, isMainPart = false) {
  const block = whenShown(load)
  if (isServer) return drawnOnServer(block)
  const sleeper = defineComponent({
    inheritAttrs: false,
    setup(_, { attrs }) {
      const { el } = getCurrentInstance()!.vnode
      const ready = readyBlock(block)
      if (!el) return () => h(ready ?? block, attrs)
      if (isMainPart && !isPageAsleep) return () => h(block, attrs)
      return sleep(block, attrs, drawnElements(el as Node), whenToWake, isMainPart)
    },
  })
  return loadedBy(sleeper as Component as Block, () => loadBlock(block))
}

/** Keeps what the server drew, and what it was drawn from, until it is time to wake and the script is there. */
function sleep(
  block: Component,
  attrs: Record<string, unknown>,
  elements: Element[],
  whenToWake: HydrationStrategy,
  isMainPart: boolean,
) {
  const first = { ...attrs }
  const isAlive = ref(false)
  const isOutdated = ref(false)
  holdRoute(isAlive)
  const release = holdPresses(elements)
  if (isMainPart) sleepingParts.add(block)

  let isOver = false
  let stop: ReturnType<HydrationStrategy>
  const time = new Promise<void>(resolve => {
    stop = whenToWake(
      () => isOver || resolve(),
      use => elements.forEach(use),
    )
  })
  onBeforeUnmount(() => {
    isOver = true
    stop?.()
    sleepingParts.delete(block)
  })

  // Vue wakes nothing in a listing that is set aside for the way back, and never tries again.
  let isBack: Promise<void> | undefined
  let comeBack: () => void
  onDeactivated(() => {
    isBack = new Promise(resolve => {
      comeBack = resolve
    })
  })
  onActivated(() => {
    if (!isBack || isAlive.value) return
    // A main part reads the store, which may be about another listing by now.
    if (isMainPart) isOutdated.value = isAlive.value = true
    else whenIdle(comeBack)
  })

  const late = defineAsyncComponent(async () => {
    await time
    await loadAsync(block)
    if (isMainPart) await loadInnerParts()
    await isBack
    return readyBlock(block)!
  })
  const onVnodeMounted = () => {
    isAlive.value = true
    sleepingParts.delete(block)
    release()
  }
  // No slots: with them every change around the block would draw it anew, before its code is there.
  return () => h(isOutdated.value ? block : late, { ...(isAlive.value ? attrs : first), onVnodeMounted })
}

/** Its styles are needed at once, its scripts are not: the page's template tells them apart. */
function drawnOnServer<Block extends Component>(block: Block) {
  return defineComponent({
    inheritAttrs: false,
    setup(_, { attrs, slots }) {
      const page = useSSRContext<{ modules: Set<string>; lateModules?: Set<string> }>()!
      page.lateModules ??= new Set()
      provide(ssrContextKey, { ...page, modules: page.lateModules })
      return () => h(block, attrs, slots)
    },
  }) as Component as Block
}

/** A block finds the address, too, as the server drew it: its links follow once it is alive. */
function holdRoute(isAlive: Ref<boolean>) {
  const route = useRoute()
  const first = { ...route }
  provide(routeLocationKey, new Proxy(first, { get: (_, key) => Reflect.get(isAlive.value ? route : first, key) }))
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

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
import { isServer } from '@/core/application'
import { whenIdle } from '@/core/whenIdle'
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
export const whenNear = <Block extends Component>(load: Load<Block>) => sleeping(load, wakeWhenNear)

/** The same for a block in the first screen that can wait until the customer first does something: links work before. */
export const whenTouched = <Block extends Component>(load: Load<Block>) => sleeping(load, wakeWhenTouched)

/**
 * Most of a page, which names it as its `mainPart`. The server draws it; its script comes after the first paint, and
 * before the page comes alive. It wakes right after the frame around it.
 */
export const mainPart = <Block extends Component>(load: Load<Block>) => sleeping(load, wakeNext)

/** One of several blocks of such a part, whose script comes with it: each wakes in a task of its own. */
export function inOwnTask<Block extends Component>(block: Block) {
  const part = sleeping(async () => ({ default: block }), wakeNext)
  // Ready from the start: a page that opens by "back" has its full height at once.
  if (!isServer) void loadBlock(part)
  return part
}

let endSleep: () => void
const sleepEnds = new Promise<void>(resolve => {
  endSleep = resolve
})
/** Call it before data changes that the page shows: sleeping blocks would take the new data for what the server drew. */
export async function wakeAll() {
  endSleep()
  await new Promise(resolve => setTimeout(resolve))
}

/**
 * For a component's setup: one of many in a row, whose script comes with the row. It wakes when it is in view, since a
 * phone is slow. The server wraps it too, or `useId` would count differently there.
 */
export const whenInView = <Block extends Component>(block: Block): Block =>
  isServer || isHydrating() ? defineAsyncComponent({ loader: async () => block, hydrate: wakeInView }) : block

/** In a task of its own: taps are answered in between. */
const wakeNext: HydrationStrategy = wake => void setTimeout(wake)

/** Each in a task of its own, too. */
const wakeInView: HydrationStrategy = (wake, forEachElement) => {
  const observer = new IntersectionObserver(entries => {
    if (!entries.some(({ isIntersecting }) => isIntersecting)) return
    observer.disconnect()
    setTimeout(wake)
  })
  forEachElement(element => observer.observe(element))
  return () => observer.disconnect()
}

/** Blocks just below the first screen must not slow down its large picture. */
const wakeWhenNear: HydrationStrategy = (wake, forEachElement) => {
  let stop: ReturnType<HydrationStrategy>
  let isOver = false
  firstPictureOrTouch().then(() => {
    if (!isOver) stop = hydrateOnVisible({ rootMargin: '400px' })(wake, forEachElement)
  })
  return () => {
    isOver = true
    stop?.()
  }
}

const wakeWhenTouched: HydrationStrategy = (wake, forEachElement) => {
  // What is touched wakes first; all else waits until that has been answered.
  const wakeNow = () => setTimeout(wake)
  forEachElement(element => {
    for (const sign of ['pointerdown', 'click']) element.addEventListener(sign, wakeNow, { capture: true, once: true })
    firstInteraction().then(target => element.contains(target) && wakeNow())
  })
  firstInteraction().then(() => whenIdle(wake))
  sleepEnds.then(wake)
}

/**
 * Only what the server drew sleeps. Elsewhere the block stands there at once, so that the way back ends where the
 * customer was.
 */
function sleeping<Block extends Component>(load: Load<Block>, whenToWake: HydrationStrategy) {
  const block = whenShown(load)
  if (isServer) return drawnOnServer(block)
  const sleeper = defineComponent({
    inheritAttrs: false,
    setup(_, { attrs }) {
      const { el } = getCurrentInstance()!.vnode
      const ready = readyBlock(block)
      if (!el) return () => h(ready ?? block, attrs)
      return sleep(block, attrs, drawnElements(el as Node), whenToWake)
    },
  })
  return loadedBy(sleeper as Component as Block, () => loadBlock(block))
}

/** Keeps what the server drew, and what it was drawn from, until it is time to wake and the script is there. */
function sleep(block: Component, attrs: Record<string, unknown>, elements: Element[], whenToWake: HydrationStrategy) {
  const first = { ...attrs }
  const isAlive = ref(false)
  holdRoute(isAlive)
  const release = holdPresses(elements)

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
    if (isBack && !isAlive.value) whenIdle(comeBack)
  })

  const late = defineAsyncComponent(async () => {
    await time
    await loadAsync(block)
    await isBack
    return readyBlock(block)!
  })
  const onVnodeMounted = () => {
    isAlive.value = true
    release()
  }
  // No slots: with them every change around the block would draw it anew, before its code is there.
  return () => h(late, { ...(isAlive.value ? attrs : first), onVnodeMounted })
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

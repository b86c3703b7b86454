import {
  type Component,
  defineAsyncComponent,
  defineComponent,
  h,
  hydrateOnVisible,
  provide,
  ref,
  ssrContextKey,
  useSSRContext,
} from 'vue'
import { isServer } from '@/core/application'

/**
 * A block below the first screen. The server draws it; in the browser its script is loaded when it comes near the
 * window. Until then it shows what the server drew, whatever becomes of its props. Give it what it shows as props, not
 * through slots.
 */
export function whenNear<Block extends Component>(
  load: () => Promise<{ default: Block }>,
  rootMargin = '400px',
): Block {
  const block = defineAsyncComponent(load)
  return (isServer ? drawnOnServer(block) : asleep(block, rootMargin)) as Component as Block
}

/** Its styles are needed at once, its scripts are not: the page's template tells them apart. */
function drawnOnServer(block: Component) {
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

function asleep(block: Component, rootMargin: string) {
  // The code of an async component loads before it is asked when to come alive: hence the second one around it.
  const late = defineAsyncComponent({ loader: async () => block, hydrate: hydrateOnVisible({ rootMargin }) })
  return defineComponent({
    inheritAttrs: false,
    setup(_, { attrs, slots }) {
      const isAlive = ref(false)
      const first = { ...attrs }
      const onVnodeMounted = () => {
        isAlive.value = true
      }
      return () => h(late, { ...(isAlive.value ? attrs : first), onVnodeMounted }, slots)
    },
  })
}

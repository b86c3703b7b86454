// biome-ignore lint/style/noRestrictedImports: the one place that asks again
import { type Component, defineAsyncComponent, h } from 'vue'

export type Load<Block> = () => Promise<{ default: Block }>
const loaders = new WeakMap<Component, () => Promise<unknown>>()

/**
 * A block that not every customer sees: its script loads when it first shows, and `meanwhile` shows until then. A
 * script that is lost on the way is asked for again.
 */
export function whenShown<Block extends Component>(load: Load<Block>, meanwhile?: Component): Block {
  const block = defineAsyncComponent({
    loader: async () => (await load()).default,
    // `meanwhile` doesn't know the block's props: they would stand in the page as attributes.
    loadingComponent: meanwhile && { inheritAttrs: false, render: () => h(meanwhile) },
    delay: 0,
    onError: (_, retry) => void setTimeout(retry, 2000),
  })
  return loadedBy(block, async () => {
    await load() // tells at once if the script is lost, where the block itself would go on asking
    await loadAsync(block)
  })
}

/** Goes on asking until the script is there. */
export const loadAsync = (block: Component) => (block as { __asyncLoader: () => Promise<unknown> }).__asyncLoader()
/** What the script brought, if it is there. */
export const readyBlock = (block: Component) => (block as { __asyncResolved?: Component }).__asyncResolved

export function loadedBy<Block extends Component>(block: Block, load: () => Promise<unknown>) {
  loaders.set(block, load)
  return block
}

/** For a page that isn't to open without the block, or whose way back is to end where the customer was. */
export const loadBlock = (block: Component) => loaders.get(block)!()

import { type Component, defineAsyncComponent } from 'vue'

/** A block that not every customer sees: its script comes when it first shows. Lost on the way, it is asked for again. */
export const whenShown = <Block extends Component>(load: () => Promise<{ default: Block }>): Block =>
  defineAsyncComponent({ loader: load, onError: (_, retry) => void setTimeout(retry, 2000) })

import type { FunctionalComponent } from 'vue'
import type { EmptyPlaceName } from '../placeholders'

/** Marks where a part of the page's frame will stand; draws nothing. */
export const EmptyPlace: FunctionalComponent<{ name: EmptyPlaceName }> = () => null

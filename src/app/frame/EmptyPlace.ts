import type { FunctionalComponent } from 'vue'

/** Marks where a part of the page's frame will stand; draws nothing. */
export const EmptyPlace: FunctionalComponent<{ name: EmptyPlaceName }> = () => null

/** Places in the root component and the layouts that are still empty: `<EmptyPlace name="MainFooter" />` marks each. */
type EmptyPlaceName = 'ConfirmEmailModal' | 'SubscribeModal'

import type { RouteLocationNormalized } from 'vue-router'
import { isServer } from '@/core/application'

/*
 * The chosen size is noted in the browser's history: "back" and a reload find it there. A new link to the same address
 * opens the size that the link names.
 */

export const keepSize = (productSize: string) => history.replaceState({ ...history.state, productSize }, '')

/** After "back", the history is already at the address of the page that is about to open. */
export const readKeptSize = ({ fullPath }: RouteLocationNormalized): string | undefined =>
  isServer || history.state?.current !== fullPath ? undefined : history.state.productSize

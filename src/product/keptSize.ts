import type { RouteLocationNormalized } from 'vue-router'
import { isServer } from '@/core/application'

/*
 * The size that a product's page shows stays with its place in the history: "back" and a reload find it there. A new link
 * to the same address finds the size that the link names.
 */

export const keepSize = (productSize: string) => history.replaceState({ ...history.state, productSize }, '')

/** After "back" the history stands at the address already while its page is still to open. */
export const readKeptSize = ({ fullPath }: RouteLocationNormalized): string | undefined =>
  isServer || history.state?.current !== fullPath ? undefined : history.state.productSize

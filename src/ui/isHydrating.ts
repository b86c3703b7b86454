import { getCurrentInstance } from 'vue'

/**
 * Whether the component that is being set up takes over what the server drew. Its first drawing has to match that; to
 * draw the same on both sides, ask `isServer || isHydrating()`.
 */
export const isHydrating = () => !!getCurrentInstance()!.vnode.el

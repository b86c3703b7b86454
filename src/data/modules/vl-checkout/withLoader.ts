import type { Store } from '../../store'

/** Does a work, or several at once: until the last of them has ended, nothing can be ordered (`vl-checkout/loader`). */
export async function withLoader<Result>({ commit }: Store, work: () => Promise<Result>): Promise<Result> {
  commit('vl-checkout/vl-checkout/SET_LOADER_STATE', true)
  try {
    return await work()
  } finally {
    commit('vl-checkout/vl-checkout/SET_LOADER_STATE', false)
  }
}

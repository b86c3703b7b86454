import type { Store } from '../../store'

/** Runs `work` with the checkout's loader on. Nothing can be ordered until the last of several has ended. */
export async function withLoader<Result>({ commit }: Store, work: () => Promise<Result>): Promise<Result> {
  commit('vl-checkout/vl-checkout/SET_LOADER_STATE', true)
  try {
    return await work()
  } finally {
    commit('vl-checkout/vl-checkout/SET_LOADER_STATE', false)
  }
}

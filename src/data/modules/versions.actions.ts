/*
 * Compares the server's version with the page's own and commits what follows from it, while a
 * failure is logged and turned into false instead of being thrown.
 */
import { logFailure } from '../log/logFailure'
import type { Store } from '../store'

export function initVersionOnServer({ commit }: Store, version: string) {
  commit('versions/shopping-centers/UPDATE_VERSION', version)
}

/** Asks which version the server has; the first answer is taken for this page's own. False without an answer. */
export async function checkVersion({ state, commit }: Store): Promise<boolean> {
  try {
    // The changing `time` makes each address new, so a cached answer isn't taken for the current
    // one.
    const answer = await fetch(`/version?time=${Date.now()}`)
    const { version } = (await answer.json()) as { version?: string }
    // The status alone isn't tested: a 502 with a JSON body fails here for want of a version, and
    // one with HTML already fails in `json()`.
    if (!version) throw new Error(`no version in an answer with status ${answer.status}`)
    // Read after the awaits, so that a version committed meanwhile counts.
    const { currentVersion, announced } = state.versions
    if (!currentVersion) commit('versions/shopping-centers/UPDATE_VERSION', version)
    else if (version !== currentVersion && !announced.includes(version))
      commit('versions/shopping-centers/ANNOUNCE_VERSION', version)
    return true
  } catch (failure) {
    logFailure(failure, 'Ошибка обновления версии: Ошибка ', ['version'])
    return false
  }
}

/*
 * Fetches the strips for one page code, normalizes them and commits them under that code, where
 * their presence stops later requests.
 */
import { listOf } from '../answers/listOf'
import { normalizeStretchMark } from '../answers/normalizeStretchMark'
import { refuseError } from '../answers/refuseError'
import { getEsTaskClient } from '../clients/client'
import { logFailure } from '../log/logFailure'
import type { StretchMarkData } from '../records/content'
import type { Store } from '../store'

/** Loads the strips of a page once. */
export async function loadStretchMarksByPage({ state, commit }: Store, { page }: { page: string }) {
  // Tests for the key and not for content: a page with an empty list counts as loaded and isn't
  // asked for again.
  if (Object.hasOwn(state['stretch-marks']!.stretchMarksByPage, page)) return
  try {
    const question = { key: 'destination', values: [page] }
    const path = '/elastic/stretch-marks/load'
    const reply = refuseError(await getEsTaskClient().post<{ items?: StretchMarkData[] } | null>(path, question))
    const stretchMarkList = listOf(reply?.items).map(normalizeStretchMark)
    commit('stretch-marks/SET_STRETCH_MARK_BY_PAGE', { page, stretchMarkList })
  } catch (failure) {
    const prefix = `Ошибка при запросе растяжек по странице с кодом ${page}. Ошибка: `
    // Logged but not thrown, so the caller carries on without strips. Nothing was stored, and the
    // next call asks again.
    logFailure(failure, prefix, ['stretchMarks', 'loadStretchMarksByPage'])
  }
}

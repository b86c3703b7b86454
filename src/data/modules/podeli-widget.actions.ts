/*
 * Fetches the state of the instalment widget, normalizes it and commits it to the podeli-widget
 * module, with a flag raised for as long as the request runs.
 */
import { normalizePodeliWidget } from '../answers/normalizePodeliWidget'
import type { Sent } from '../answers/normalizer'
import { getTaskClient } from '../clients/client'
import { logFailure } from '../log/logFailure'
import type { Store } from '../store'
import type { PodeliWidget } from './podeli-widget'

/** Asks once whether purchases by instalments are offered; after a failure, the next call asks again. */
export async function fetchStatePodeliWidgetMini({ state, commit }: Store) {
  const { podeliWidgetMini, isLoadingPodeliWidgetMini } = state['podeli-widget']!
  // The flag keeps a second caller from sending the same request; that caller returns at once,
  // without waiting for the data.
  if (podeliWidgetMini || isLoadingPodeliWidgetMini) return
  commit('podeli-widget/UPDATE_LOADING_STATUS_PODELI_WIDGET_MINI', true)
  try {
    const reply = await getTaskClient().get<Sent<PodeliWidget>>('/api/ext/bx-widget/podeli-widget-state')
    // An empty reply leaves the state null, so a later call asks again.
    if (reply) commit('podeli-widget/UPDATE_STATE_PODELI_WIDGET_MINI', normalizePodeliWidget(reply))
  } catch (failure) {
    const tags = ['fetchStatePodeliWidgetMini', 'widget-store']
    logFailure(failure, 'Ошибка при получении статуса виджета! Ошибка: ', tags)
  } finally {
    // Lowered after a failure as well, or every later call would return early.
    commit('podeli-widget/UPDATE_LOADING_STATUS_PODELI_WIDGET_MINI', false)
  }
}

import type { RouteLocationNormalized } from 'vue-router'
import type { Application } from '@/core/application'
import { failureText } from '@/core/failureText'
import { logToElk } from '@/data/log/logToElk'
import { notify } from '@/data/notify'
import { saysMissing } from '@/data/saysMissing'
import { announcePage } from './tellOfPage'

/**
 * In milliseconds: by then, a page says that it could not load. If the answer comes later, the page shows all the same.
 */
const patience = 10_000

/** What shows in place of the page: for 404 `PageNotFound`, for 503 `LoadFailure` with "try again". */
type Failure = 404 | 503

/** Some errors have the kind of query in front: "PRODUCT query returned empty result". */
const isNothingFound = (text: string) => text.indexOf('query returned empty result') > 0

/**
 * Whether the storefront has answered that there is no such page. Looks at the first cause, since errors may be
 * wrapped.
 */
export function isMissing(error: unknown): boolean {
  if (error instanceof Error && error.cause) return isMissing(error.cause)
  return saysMissing(failureText(error))
}

/**
 * In a browser: waits for the data without which the page can't show. If it doesn't load, the page opens and says so.
 */
export async function untilLoaded(application: Application, to: RouteLocationNormalized, data: Promise<unknown>) {
  const outcome = data.then(
    () => 0 as const,
    error => {
      report(error, to)
      return isMissing(error) ? 404 : 503
    },
  )
  let timer: ReturnType<typeof setTimeout> | undefined
  const late = new Promise<Failure>(resolve => {
    timer = setTimeout(() => {
      resolve(503)
      outcome.then(status => showFailure(application, to, status)).catch(() => {})
    }, patience)
  })
  const status = await Promise.race([outcome, late])
  clearTimeout(timer)
  if (status) await showFailure(application, to, status)
}

/** Shows the failure, at once or when the customer reaches the page. With 0, the page itself shows. */
export async function showFailure(application: Application, to: RouteLocationNormalized, status: Failure | 0) {
  const { router, store } = application
  // Loaded before anything changes: if this fails, too, the navigation fails, and the page before stays.
  if (status === 503) await import('@/ui/kit/LoadFailure.vue')
  const show = () => store.commit('ui/setErrorStatus', status)
  if (router.currentRoute.value === to) {
    show()
    return announcePage(store)
  }
  application.whenArrived(() => {
    if (router.currentRoute.value === to) show()
  })
}

function report(error: unknown, to: RouteLocationNormalized) {
  const text = failureText(error)
  if (isNothingFound(text)) {
    void notify(
      'error',
      'Запрошенная страница в данный момент недоступна. Попробуйте позже.',
      'client-entry :: _commonErrorHandler :: В случае, если человек поймал ошибку query returned empty result в процессе рендера страницы',
    )
  }
  logToElk({
    type: 'error',
    tags: ['catalog', 'client-entry'],
    message: `Ошибка при переходе на страницу! Ошибка: ${text}`,
    body: { path: to.path, fullPath: location.origin + location.pathname },
  })
}

/*
 * Loads the instalment widget's script when it is first needed and has it draw an offer for a
 * price into the element that a selector names. Callers that come while the script loads share one
 * promise, held at module level. Failures are logged and then thrown on, so callers have to handle
 * them.
 */
import { failureText } from '@/core/failureText'
import { logToElk } from '@/data/log/logToElk'
import type { Store } from '@/data/store'

interface MiniWidget {
  init: (options: {
    total: number
    selectorToInject: string
    minLimit: number
    maxLimit: number
    greyLogo: boolean
  }) => void
}
declare global {
  interface Window {
    MiniWidgetPodeli?: MiniWidget
  }
}

/**
 * Stays set after a success, so no second script tag is added; only a failure clears it.
 */
let loading: Promise<void> | undefined

/** All widgets wait for one script; after a failure the next one asks again. */
function loadScript(src: string) {
  loading ??= new Promise<void>((resolve, reject) => {
    const script = document.createElement('script')
    // A request that hangs may fire neither `onload` nor `onerror`; without this limit, all who
    // wait would wait on.
    const timer = setTimeout(() => fail('Таймаут загрузки скрипта podeli'), 30_000)
    function fail(message: string) {
      clearTimeout(timer)
      // Cleared before the rejection, so that a caller who tries again starts a new load instead
      // of getting the failed promise.
      loading = undefined
      script.remove()
      reject(new Error(message))
    }
    script.src = src
    script.defer = true
    script.onload = () => {
      clearTimeout(timer)
      resolve()
    }
    script.onerror = () => fail('Ошибка загрузки скрипта podeli')
    document.body.append(script)
  })
  return loading
}

interface NewWidget {
  /** To pay, in roubles. */
  price: number
  selectorToInject?: string
  store: Store
}

/** Has the instalment service draw its offer. */
export async function processInitNewWidget({ price, selectorToInject = '.podeli_widget', store }: NewWidget) {
  try {
    if (!window.MiniWidgetPodeli) await loadScript(store.state.config.podeliWidget)
    // `onload` only tells that the script was fetched and run, not that it has set its global.
    if (!window.MiniWidgetPodeli) throw new Error('Отсутвует скрипт после загрузки')
    window.MiniWidgetPodeli.init({
      total: price,
      selectorToInject,
      minLimit: store.getters['podeli-widget/minLimitPodeliWidgetMini'] ?? 0,
      maxLimit: store.getters['podeli-widget/maxLimitPodeliWidgetMini'] ?? 0,
      greyLogo: false,
    })
  } catch (failure) {
    const error = failureText(failure)
    const message = `Ошибка при инициализации виджета! Ошибка: ${error}`
    logToElk({ type: 'error', tags: ['processInitNewWidget', 'podeliWidget'], message })
    throw new Error(error, { cause: failure })
  }
}

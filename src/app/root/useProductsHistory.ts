import { onBeforeUnmount, onMounted, watch } from 'vue'
import { useStore } from '@/data/store'

const interval = 600_000
/** Nobody waits for it: the page settles first. */
const pause = 5_000

/** Keeps the list of viewed products in step with the server while a customer is signed in. */
export function useProductsHistory() {
  const store = useStore()
  let timer: ReturnType<typeof setTimeout> | undefined

  async function update(isDownload = false) {
    if (!store.state.user.current?.id || timer) return
    timer = setTimeout(() => {
      timer = undefined
      update()
    }, interval)
    const action = isDownload ? 'product/getProductsHistoryFromServer' : 'product/updateProductsHistoryAtServer'
    await store.dispatch(action).catch(() => {}) // it reports its failures itself
  }
  function restart() {
    stop()
    timer = setTimeout(() => {
      timer = undefined
      update(true)
    }, pause)
  }
  function stop() {
    clearTimeout(timer)
    timer = undefined
  }

  onMounted(restart)
  onBeforeUnmount(stop)
  watch(
    () => store.state.user.current,
    (current, previous) => current && !previous && restart(),
  )
}

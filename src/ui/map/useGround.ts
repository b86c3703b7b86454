import { onBeforeUnmount, onMounted, type Ref, watch } from 'vue'
import { logFailure } from '@/data/log/logFailure'
import { useStore } from '@/data/store'
import { useLoad } from '../useLoad'
import type { GroundEvents, MapStart } from './MapGround'

/** Loads the map into its box, and removes it when its owner goes. */
export function useGround(given: {
  box: Ref<HTMLElement | null>
  getStart: () => MapStart
  events: GroundEvents
  /** The box has another size. */
  onResize: () => void
}) {
  const { box, getStart, events, onResize } = given
  const { mapSettings } = useStore().state.config.yandex

  const { data, isFailed, isLoading, load } = useLoad(async () => {
    try {
      const create = mapSettings.apiKey
        ? await (await import('./loadOutsideGround')).loadOutsideGround(mapSettings)
        : (await import('./createDrawnGround')).createDrawnGround
      return box.value ? create(box.value, getStart(), events) : undefined
    } catch (failure) {
      throw logFailure(failure, 'Ошибка загрузки карты :: ', ['points-map'])
    }
  })
  onMounted(load)

  let sizes: ResizeObserver | undefined
  watch(data, ground => {
    if (!ground) return
    let [width, height] = [box.value!.clientWidth, box.value!.clientHeight]
    sizes = new ResizeObserver(() => {
      const { clientWidth, clientHeight } = box.value!
      // A map that is only hidden keeps its place.
      if (!clientWidth) return
      ground.resize()
      // A phone's address bar comes and goes while the page scrolls: that is no reason to move.
      const isOther = clientWidth !== width || Math.abs(clientHeight - height) > 120
      if (isOther) {
        ;[width, height] = [clientWidth, clientHeight]
        onResize()
      }
    })
    sizes.observe(box.value!)
  })

  onBeforeUnmount(() => {
    sizes?.disconnect()
    const ground = data.value
    data.value = undefined
    ground?.remove()
  })
  return { ground: data, isFailed, isStarting: isLoading, load }
}

import { computed, type Ref } from 'vue'
import { i18n } from '@/core/i18n'
import type { MapPoint } from '@/data/records/shoppingCenter'
import type { Pin } from './MapGround'
import { createGroupPin, createPin, defaultColor, type PinTemplate } from './pins'
import { groupNear, isOnePlace, type Position } from './places'

interface Place {
  code: string
  point: MapPoint
  position: Position
}

/** The pins of the points in view: one for each, or one for several that would cover each other. */
export function usePins(given: {
  places: Ref<Place[]>
  visible: Ref<Set<string>>
  chosenCode: Ref<string>
  zoom: Ref<number>
  templateOf: (point: MapPoint) => PinTemplate | undefined
}) {
  const { places, visible, chosenCode, zoom, templateOf } = given
  let elements = new Map<string, HTMLElement>()
  const isChosen = ({ code }: Place) => code === chosenCode.value

  /** The chosen one stands alone, or with those at the very same place, so that its place shows. */
  const groups = computed(() => {
    const place = String(places.value.find(isChosen)?.position)
    const isThere = ({ position }: Place) => String(position) === place
    const others = groupNear(
      places.value.filter(one => !isThere(one)),
      zoom.value,
    )
    // A group stays whole at the map's edge: its pin must not change under the finger while the map moves.
    return [...others, places.value.filter(isThere)].filter(group => group.some(({ code }) => visible.value.has(code)))
  })
  /** Places that one pin stands for, by its key. */
  const joined = computed(() => {
    const several = groups.value.filter(group => !isOnePlace(group))
    return new Map(several.map(group => [`near ${group.map(({ code }) => code)}`, group]))
  })

  const pins = computed(() => {
    const kept = new Map<string, HTMLElement>()
    function keep(key: string, create: () => HTMLElement) {
      const element = elements.get(key) ?? create()
      kept.set(key, element)
      return element
    }

    const several = [...joined.value].map(([key, group]): Pin => {
      const name = i18n.tc('points nearby', group.length)
      const colors = group.map(({ point }) => templateOf(point)?.color ?? defaultColor)
      return {
        key,
        position: group[0].position,
        element: keep(key, () => createGroupPin(name, colors)),
        isOnTop: false,
      }
    })
    const single = groups.value.filter(isOnePlace).flatMap(group => {
      const chosen = group.findIndex(isChosen)
      const middle = chosen < 0 ? (group.length - 1) / 2 : chosen
      return group.map((place, index): Pin => {
        const { code, point, position } = place
        const element = keep(code, () => createPin(code, point.name, templateOf(point)))
        // Those at one and the same place stand side by side.
        element.style.setProperty('--aside', String((index - middle) * (chosen < 0 ? 1 : 1.25)))
        element.classList.toggle('chosen', isChosen(place))
        return { key: code, position, element, isOnTop: isChosen(place) }
      })
    })
    elements = kept
    return [...single, ...several]
  })

  return { pins, joined, focusPin: (code: string) => elements.get(code)?.focus({ preventScroll: true }) }
}

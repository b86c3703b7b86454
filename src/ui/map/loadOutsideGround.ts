/*
 * Puts the Yandex map script on the page and wraps the service's map in the methods of
 * CreateGround. The script loads once and is shared; loadOutsideGround waits for it and then hands
 * back a function that builds a map in a box at once. Taps, finished moves and closed balloons go
 * out through the given events, while pins and balloons come in through the returned methods.
 * Placemarks are kept by key, so a new list of pins changes only what differs.
 */
import type ymaps from 'yandex-maps'
import type { BuildConfig } from '@/core/config'
import { balloonHeight, balloonWidth, type CreateGround } from './MapGround'
import type { Position } from './places'

type Service = typeof ymaps
type Settings = BuildConfig['yandex']['mapSettings']

/**
 * Shared by all maps of the page: while it is set, later calls get this promise, whatever settings
 * they pass.
 */
let service: Promise<Service> | undefined

/** The service's own script, once a page. After a failure the next map asks again. */
function loadService({ apiKey, lang, coordorder, version }: Settings): Promise<Service> {
  service ??= new Promise<Service>((resolve, reject) => {
    const script = document.createElement('script')
    // With "csp" it evaluates no texts as code, which our pages forbid.
    const query = new URLSearchParams({ apikey: apiKey, lang, coordorder, csp: 'true' })
    script.src = `https://api-maps.yandex.ru/${version}/?${query}`
    script.onload = () => {
      const { ymaps } = window as unknown as { ymaps: Service }
      // The script's load event comes before the service's modules are usable, so the promise
      // waits for ready as well.
      ymaps.ready(() => resolve(ymaps), reject)
    }
    script.onerror = () => {
      script.remove()
      reject(new Error('The map service did not load'))
    }
    document.head.append(script)
  }).catch(error => {
    service = undefined
    // Without this the shared promise would resolve with undefined, and the waiting maps would
    // break while unpacking it.
    throw error
  })
  return service
}

/** The map service that the shop has a key for. */
export async function loadOutsideGround(settings: Settings): Promise<CreateGround> {
  // Renamed because the built-in Map holds the placemarks below.
  const { Map: ServiceMap, Placemark, templateLayoutFactory } = await loadService(settings)

  return (box, { center, zoom, isDragged }, events) => {
    const map = new ServiceMap(
      box,
      { center, zoom, controls: [] },
      { autoFitToViewport: 'always', suppressMapOpenBlock: true },
    )
    if (!isDragged) map.behaviors.disable('drag')
    map.events.add('boundschange', events.rest)
    map.balloon.events.add('close', events.close)
    const placemarks = new Map<string, ymaps.Placemark>()

    /** A layout that holds the pin's own element. */
    function layoutOf(element: HTMLElement) {
      const Layout = templateLayoutFactory.createClass('<div></div>', {
        build(this: ymaps.layout.templateBased.Base) {
          // This build replaces the template's own, so that one has to be called here. The element
          // is moved in, not copied: later changes to its classes and styles show without a new
          // layout.
          Layout.superclass.build.call(this)
          this.getParentElement().append(element)
        },
      }) as ReturnType<typeof templateLayoutFactory.createClass> & {
        superclass: { build(this: ymaps.layout.templateBased.Base): void }
      }
      return Layout
    }

    // Both listeners hold on to the key, so a placemark serves one key for its whole life. The
    // touch area is 34 × 50 pixels with the middle of its lower edge on the position.
    function createPlacemark(key: string, position: Position, element: HTMLElement) {
      const placemark = new Placemark(
        position,
        {},
        {
          iconLayout: layoutOf(element),
          // The service watches the pointer by itself; the element answers the keyboard.
          iconShape: {
            type: 'Rectangle',
            coordinates: [
              [-17, -50],
              [17, 0],
            ],
          } as unknown as ymaps.IGeometryJson,
          hasBalloon: false,
          hasHint: false,
        },
      )
      placemark.events.add('click', () => events.tap(key))
      // A click from the keyboard has detail 0, one from a pointer 1 or more. Without the check, a
      // pointer's tap could be reported twice.
      element.addEventListener('click', ({ detail }) => detail === 0 && events.tap(key))
      map.geoObjects.add(placemark)
      return placemark
    }

    return {
      // Positions are latitude first, here and in every call to the service, so the setting
      // coordorder has to agree.
      getBounds: () => map.getBounds() as [Position, Position],
      getZoom: () => map.getZoom(),
      move: (center, zoom, isSmooth = false) => map.setCenter(center, zoom, { duration: isSmooth ? 500 : 0 }),
      zoomBy: step => void map.setZoom(map.getZoom() + step, { checkZoomRange: true }),
      showPins(pins) {
        const keys = new Set(pins.map(({ key }) => key))
        // After pins a and b, a list of b and c removes a, keeps b's placemark and creates one for
        // c.
        for (const [key, placemark] of placemarks) {
          if (!keys.has(key)) placemarks.delete(key) && map.geoObjects.remove(placemark)
        }
        for (const { key, position, element, isOnTop } of pins) {
          // A known key keeps the element it was created with; the one in the new list is not
          // looked at.
          const placemark = placemarks.get(key) ?? createPlacemark(key, position, element)
          placemarks.set(key, placemark)
          placemark.geometry?.setCoordinates(position)
          // Written on each call, because a kept placemark may have been on top before.
          placemark.options.set('zIndex', isOnTop ? 1000 : undefined)
        }
      },
      // The margins run top, right, bottom, left: with [20, 60] the balloon keeps 70 pixels from
      // the top and 30 from the left.
      async openBalloon(position, content, [left, above]) {
        await map.balloon.open(position, content, {
          closeButton: false,
          maxWidth: balloonWidth,
          autoPanMargin: [above + 10, 10, 10, left + 10],
          offset: [0, -balloonHeight],
          panelMaxMapArea: 0,
        })
      },
      async closeBalloon() {
        await map.balloon.close()
      },
      // It follows its box by itself.
      resize() {},
      remove: () => map.destroy(),
    }
  }
}

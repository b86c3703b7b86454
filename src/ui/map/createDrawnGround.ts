import {
  DivIcon,
  DomEvent,
  GridLayer,
  type LatLng,
  Map as LeafletMap,
  Marker,
  Popup,
  type ZoomPanOptions,
} from 'leaflet'
import 'leaflet/dist/leaflet.css'
import { drawTile } from './drawTile'
import { balloonHeight, balloonWidth, type CreateGround } from './MapGround'
import type { Position } from './places'

const Town = GridLayer.extend({
  createTile(tile: { x: number; y: number; z: number }) {
    const canvas = document.createElement('canvas')
    drawTile(canvas, tile)
    return canvas
  },
}) as new () => GridLayer

/** A map that needs no service: the shop's places are right, the town around them is made up. */
export const createDrawnGround: CreateGround = (box, { center, zoom, isDragged }, events) => {
  const isCalm = matchMedia('(prefers-reduced-motion: reduce)').matches
  const map = new LeafletMap(box, {
    center,
    zoom,
    minZoom: 2,
    maxZoom: 19,
    zoomControl: false,
    attributionControl: false,
    fadeAnimation: false,
    zoomAnimation: !isCalm,
    inertia: !isCalm,
    dragging: isDragged,
  })
  map.addLayer(new Town())
  map.on('moveend', events.rest)
  const markers = new Map<string, Marker>()
  let balloon: Popup | undefined

  /**
   * While a zoom is under way, Leaflet ignores all other calls. They wait for this in a loop, since the first of them
   * may begin another zoom.
   */
  let zooming: Promise<void> | undefined
  function noteZoom() {
    zooming ??= new Promise(resolve => {
      map.once('zoomend', () => {
        zooming = undefined
        resolve()
      })
    })
  }
  map.on('zoomanim', noteZoom)
  function setView(center: Position | LatLng, wanted: number, options?: ZoomPanOptions) {
    const zoom = Math.min(Math.max(wanted, map.getMinZoom()), map.getMaxZoom())
    if (zoom !== map.getZoom()) noteZoom() // Leaflet itself tells only with the next frame
    map.setView(center, zoom, options)
  }
  /** Steps of the zoom buttons that were pressed during a zoom: they are made together afterwards. */
  let steps = 0

  return {
    getBounds() {
      const bounds = map.getBounds()
      return [
        [bounds.getSouth(), bounds.getWest()],
        [bounds.getNorth(), bounds.getEast()],
      ]
    },
    getZoom: () => map.getZoom(),
    async move(center, zoom, isSmooth = false) {
      while (zooming) await zooming
      await new Promise<void>(resolve => {
        map.once('moveend', () => resolve())
        setView(center, zoom, { animate: isSmooth && !isCalm, duration: 0.5 })
      })
    },
    async zoomBy(step) {
      steps += step
      while (zooming) await zooming
      if (steps) setView(map.getCenter(), map.getZoom() + steps)
      steps = 0
    },
    showPins(pins) {
      const keys = new Set(pins.map(({ key }) => key))
      for (const [key, marker] of markers) if (!keys.has(key)) markers.delete(key) && marker.remove()
      for (const { key, position, element, isOnTop } of pins) {
        const marker = markers.get(key) ?? createMarker(position, element).addTo(map)
        markers.set(key, marker)
        marker.off('click').on('click', () => events.tap(key))
        marker.setLatLng(position).setZIndexOffset(isOnTop ? 10_000 : 0)
      }
    },
    async openBalloon(position, content, [left, above]) {
      const width = Math.min(balloonWidth, box.clientWidth - 20)
      balloon = new Popup({
        closeButton: false,
        closeOnEscapeKey: false,
        offset: [0, -balloonHeight],
        minWidth: width,
        maxWidth: width,
        autoPanPaddingTopLeft: [left + 10, above + 10],
        autoPanPaddingBottomRight: [box.clientWidth > width + 100 ? 60 : 10, 10], // beside the buttons, if there is room
      })
      balloon.setLatLng(position).setContent(content).on('remove', events.close).openOn(map)
    },
    async closeBalloon() {
      balloon?.remove()
    },
    resize: () => void map.invalidateSize(),
    async remove() {
      balloon?.off('remove')
      map.off('moveend', events.rest)
      steps = 0
      // Leaflet ends a zoom also on a map that is gone, and fails.
      while (zooming) await zooming
      // It also answers a turn of the wheel a moment later. Without another zoom to go to, it does nothing.
      Object.assign(map.options, { minZoom: map.getZoom(), maxZoom: map.getZoom() })
      map.off().remove()
    },
  }
}

/** It takes a double tap for itself: the map would zoom by that, too. */
const createMarker = (position: Position, element: HTMLElement) =>
  new Marker(position, { icon: iconOf(element), keyboard: false }).on('dblclick', () => {})

/** The pin stands on the corner of a box without size. A press on it must not begin a drag of the page's texts. */
function iconOf(element: HTMLElement) {
  DomEvent.on(element, 'dragstart', DomEvent.preventDefault)
  return new DivIcon({ html: element, className: '', iconSize: [0, 0] })
}

import type { Pixels, Position } from './places'

/** A button on the map that marks a position. */
export interface Pin {
  /** Pins with the same key have the same element. */
  key: string
  position: Position
  /** Its own styles place it relative to the position. */
  element: HTMLElement
  /** It stands over the others. */
  isOnTop: boolean
}

/** What the ground tells. */
export interface GroundEvents {
  /** A pin was clicked, or chosen by keyboard. */
  tap(key: string): void
  /** The map has come to rest after a move or a zoom, whoever asked for it. */
  rest(): void
  /** The balloon has closed. */
  close(): void
}

/** A map without any idea of shops. `PointsMap` draws pins and balloon, and knows what they mean. */
interface MapGround {
  /** Its south-western and north-eastern corners. */
  getBounds(): [Position, Position]
  getZoom(): number
  /** Resolves when the map has come to rest there. */
  move(center: Position, zoom: number, isSmooth?: boolean): Promise<void>
  zoomBy(step: number): void
  /** In place of those before; a pin that stays keeps its element. */
  showPins(pins: Pin[]): void
  /** Opens over the place, beside what covers the map's left side and its top; one that is open elsewhere closes. */
  openBalloon(position: Position, content: HTMLElement, covered: Pixels): Promise<void>
  closeBalloon(): Promise<void>
  /** The box has another size. */
  resize(): void
  remove(): void
}

export interface MapStart {
  center: Position
  zoom: number
  /** One finger moves the map; else it scrolls the page, and two move the map. */
  isDragged: boolean
}

export type CreateGround = (box: HTMLElement, start: MapStart, events: GroundEvents) => MapGround

/** How far above its place a balloon ends: over the pin, which is enlarged then. */
export const balloonHeight = 84
export const balloonWidth = 376

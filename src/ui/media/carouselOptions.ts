export interface CarouselSize {
  /** How many slides fill the row; "auto" leaves each as wide as it is. */
  slidesPerView?: number | 'auto'
  /** In pixels. */
  spaceBetween?: number
}

export interface CarouselOptions extends CarouselSize {
  /** Milliseconds from one slide to the next by arrow, bullet or autoplay. */
  speed?: number
  loop?: boolean
  initialSlide?: number
  /** The row stops where a swipe leaves it. */
  freeMode?: boolean
  autoplay?: { delay: number }
  /** In place of the events "click-slide", "slide-change" and "transition-start". */
  on?: { click?: (event: MouseEvent) => void; slideChange?: () => void; transitionStart?: () => void }
}

/** What arrows and bullets show. */
export interface CarouselView {
  index: number
  /** Places where the row can rest. */
  stops: number
  isStart: boolean
  isEnd: boolean
}

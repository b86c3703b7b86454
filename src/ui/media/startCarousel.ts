import createCarousel from 'embla-carousel'
import type { CarouselOptions, CarouselView } from './carouselOptions'

interface Carousel {
  root: HTMLElement
  row: HTMLElement
  options: CarouselOptions
  /** Is kept up to date. */
  view: CarouselView
  onSelect: () => void
}

const isCalm = () => matchMedia('(prefers-reduced-motion: reduce)').matches

/** Puts a row of slides in motion. Its layout stays the stylesheet's. */
export function startCarousel({ root, row, options, view, onSelect }: Carousel) {
  const { freeMode, initialSlide = 0, loop, slidesPerView = 'auto' } = options
  let isSilent = false
  // Meanwhile the browser may have moved the row, to show what got the focus: it goes on from there.
  const isInView = (slide: Element) => slide.getBoundingClientRect().left > root.getBoundingClientRect().left - 1
  const first = root.scrollLeft ? [...row.children].findIndex(isInView) : initialSlide
  root.scrollLeft = 0

  const carousel = createCarousel(root, {
    align: 'start',
    container: row,
    dragThreshold: Number.POSITIVE_INFINITY, // BaseCarousel tells a drag from a click
    dragFree: freeMode,
    loop,
    skipSnaps: slidesPerView !== 1,
    startIndex: first,
    // Neither a press on an arrow nor a swipe in a carousel inside a slide drags this row.
    watchDrag: (_, event) => (event.target as Element).closest('.carousel-row') === row,
    watchResize: () => row.clientWidth > 0, // on a page that is put aside, the row keeps its measures
  })
  carousel.on('reInit', readView).on('select', () => {
    readView()
    if (!isSilent) onSelect()
  })
  readView()

  function readView() {
    const { index, limit, options, scrollSnaps, target } = carousel.internalEngine()
    view.index = index.get()
    view.stops = scrollSnaps.length
    view.isStart = !options.loop && target.get() > limit.max - 1
    view.isEnd = !options.loop && target.get() < limit.min + 1
  }

  return {
    getIndex: carousel.selectedScrollSnap,
    getPreviousIndex: carousel.previousScrollSnap,
    update: () => carousel.reInit(),
    /** A finger or the mouse holds the row. */
    isHeld: () => carousel.internalEngine().dragHandler.pointerDown(),

    /** In a loop the direction says which way round; 0 is the shorter one. */
    move(index: number, speed: number, direction = 0, runCallbacks = true) {
      const { scrollBody, scrollTo } = carousel.internalEngine()
      const pull = isCalm() ? 0 : Math.exp(-110 / speed) // arrives within `speed` ms, without swinging past the slide
      scrollBody.useFriction(pull ** 2).useDuration((pull / (1 - pull)) ** 2)
      isSilent = !runCallbacks
      scrollTo.index(index, direction)
      isSilent = false
    },

    /** The row stays where it is, since its component may still be fading out. */
    stop() {
      const { slideLooper, translate } = carousel.internalEngine()
      for (const place of [translate, ...slideLooper.loopPoints.map(point => point.translate)])
        place.toggleActive(false)
      carousel.destroy()
    },
  }
}

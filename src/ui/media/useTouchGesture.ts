import { onBeforeUnmount, onMounted } from 'vue'
import { useStore } from '@/data/store'

export interface TouchGestureEvents {
  touchstart: []
  'long-screen-touch': []
  'quick-screen-touch': []
  swipe: [direction: 'up' | 'down' | 'left' | 'right']
  'left-screen-touch': []
  'right-screen-touch': []
}
type Emit = <E extends keyof TouchGestureEvents>(event: E, ...payload: TouchGestureEvents[E]) => void

const longTouchMs = 100
/** How far a finger has to go, in percent of the screen: further once it has rested. */
const quickSwipe = 5
const slowSwipe = 15

/**
 * Tells what one finger does: a long or a quick touch, a swipe, a tap on the left or right half of "contentStories".
 * It watches the whole window, unless the component hands it the touches of an element of its own. The page scrolls
 * as ever meanwhile.
 */
export function useTouchGesture(emit: Emit, { initWindowListeners = true } = {}) {
  const { getters } = useStore()
  let isTouch = false
  let isLongTouch = false
  let touchNavigation: 'vertical' | 'horizontal' | '' = ''
  let startTouchX = 0
  let startTouchY = 0
  let diffTouchX = 0
  let diffTouchY = 0
  let timerId: ReturnType<typeof setTimeout> | undefined

  function handleTouchStartEvents({ touches }: TouchEvent) {
    if (isTouch && touches.length > 1) return
    forgetTouch() // one whose end never came: the browser took it, or its element is gone
    isTouch = true
    startTouchX = touches[0]!.pageX
    startTouchY = touches[0]!.pageY
    emit('touchstart')
    addEventListener('touchmove', checkTouchNavigation, { passive: true })
    timerId = setTimeout(() => {
      emit('long-screen-touch')
      isLongTouch = true
    }, longTouchMs)
  }

  function checkTouchNavigation({ changedTouches }: TouchEvent) {
    diffTouchX = (100 * (changedTouches[0]!.pageX - startTouchX)) / screen.width
    diffTouchY = (100 * (changedTouches[0]!.pageY - startTouchY)) / screen.height
    const threshold = isLongTouch ? slowSwipe : quickSwipe
    if (Math.abs(diffTouchY) > threshold) touchNavigation = 'vertical'
    else if (Math.abs(diffTouchX) > threshold) touchNavigation = 'horizontal'
    if (touchNavigation) removeEventListener('touchmove', checkTouchNavigation)
  }

  function handleTouchEndEvents(event: TouchEvent) {
    if (!isTouch) return
    const isStories = (event.target as Element).id === 'contentStories'
    if (isStories) event.preventDefault()
    if (!isLongTouch) emit('quick-screen-touch')
    if (touchNavigation === 'vertical') emit('swipe', diffTouchY > 0 ? 'down' : 'up')
    else if (touchNavigation) emit('swipe', diffTouchX > 0 ? 'right' : 'left')
    else if (isStories && !isLongTouch) {
      const isLeft = startTouchX <= getters['client-device/getWindowWidth'] / 2
      emit(isLeft ? 'left-screen-touch' : 'right-screen-touch')
    }
    forgetTouch()
  }

  function forgetTouch() {
    clearTimeout(timerId)
    removeEventListener('touchmove', checkTouchNavigation)
    isTouch = isLongTouch = false
    touchNavigation = ''
  }

  onMounted(() => {
    if (!initWindowListeners) return
    addEventListener('touchstart', handleTouchStartEvents, { passive: true })
    addEventListener('touchend', handleTouchEndEvents, { passive: false })
  })
  onBeforeUnmount(() => {
    forgetTouch()
    removeEventListener('touchstart', handleTouchStartEvents)
    removeEventListener('touchend', handleTouchEndEvents)
  })
  return { handleTouchStartEvents, handleTouchEndEvents, checkTouchNavigation }
}

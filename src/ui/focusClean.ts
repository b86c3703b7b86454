import type { Directive } from 'vue'

interface FocusCleanOptions {
  /** Shown while the element has a focus that came from a press. */
  class?: string
  /** Milliseconds from the release until the element gives that focus up. */
  delay?: number
}

const listeners = new WeakMap<HTMLElement, AbortController>()

/** A button pressed with a mouse or finger doesn't keep its focus look. Focus from the keyboard stays. */
export const focusClean: Directive<HTMLElement, FocusCleanOptions | undefined> = {
  mounted(element, { value: { class: className, delay = 1000 } = {} }) {
    const stop = new AbortController()
    listeners.set(element, stop)
    const listen = (type: string, handler: () => void) =>
      element.addEventListener(type, handler, { signal: stop.signal })
    let isPressed = false

    listen('mousedown', () => {
      isPressed = true
      // The button may be released anywhere.
      const release = () => {
        isPressed = false
      }
      window.addEventListener('mouseup', release, { once: true, signal: stop.signal })
    })
    listen('focus', () => {
      if (!isPressed) return
      if (className) element.classList.add(className)
      else element.blur()
    })
    if (!className) return
    listen('mouseup', () => {
      setTimeout(() => {
        element.blur()
        element.classList.remove(className)
      }, delay)
    })
  },
  unmounted(element) {
    listeners.get(element)?.abort()
  },
}

declare module 'vue' {
  interface GlobalDirectives {
    vFocusClean: typeof focusClean
  }
}

const controls = 'a, button, label, input, select, textarea, summary, [role]'
const doubleTap = { milliseconds: 400, pixels: 10 }

/**
 * The second of two quick taps often meets what the first one has brought under the finger: an entry of the menu that
 * it has opened, or the page below the dialog that it has closed. It doesn't count then, unless the page was scrolled.
 */
export function ignoreStrayTaps() {
  let last = { control: document as EventTarget, time: -Infinity, x: 0, y: 0, top: 0 }
  let isStray = false
  let isMouse = false

  function tap({ pointerType, target, timeStamp: time, clientX: x, clientY: y }: PointerEvent) {
    const control = (target as Element).closest(controls) ?? (target as Element)
    const { top } = document.documentElement.getBoundingClientRect()
    const isQuick = time - last.time < doubleTap.milliseconds
    const isThere = Math.hypot(x - last.x, y - last.y, top - last.top) < doubleTap.pixels
    isStray = isQuick && isThere && control !== last.control
    isMouse = pointerType === 'mouse'
    last = { control, time, x, y, top }
  }
  function click(event: MouseEvent) {
    // Only the browser knows what is a double click of this mouse. The keyboard and scripts click without a count.
    if (!isStray || event.detail < (isMouse ? 2 : 1)) return
    event.preventDefault()
    event.stopImmediatePropagation()
  }
  addEventListener('pointerdown', tap, true)
  addEventListener('click', click, true)
}

/** Shows a block of the page in the middle of the window, or from its beginning if it is higher. The keyboard goes on there. */
export function leadTo(block: HTMLElement | null, control: HTMLElement | null = block) {
  const isHigh = block && block.offsetHeight > innerHeight
  block?.scrollIntoView({ behavior: 'smooth', block: isHigh ? 'start' : 'center' })
  control?.focus({ preventScroll: true })
}

import type { HydrationStrategy } from 'vue'

/** Wakes a part of a rendered page once it is in view, each in a task of its own: taps are answered in between. */
export const hydrateInView: HydrationStrategy = (hydrate, forEachElement) => {
  const observer = new IntersectionObserver(entries => {
    if (!entries.some(({ isIntersecting }) => isIntersecting)) return
    observer.disconnect()
    setTimeout(hydrate)
  })
  forEachElement(element => observer.observe(element))
  return () => observer.disconnect()
}

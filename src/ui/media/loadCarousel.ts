import type { startCarousel } from './startCarousel'

let loading: Promise<typeof startCarousel> | undefined

/** The code that moves the rows: all of them share it. */
export function loadCarousel() {
  loading ??= import('./startCarousel').then(
    code => code.startCarousel,
    error => {
      loading = undefined // the next one asks again
      throw error
    },
  )
  return loading
}

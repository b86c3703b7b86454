import { createApp } from 'vue'
import SplashScreenLoader from './frame/SplashScreenLoader.vue'

/** Covers the window while the first page is prepared. Gives the function that removes the cover. */
export function showSplash() {
  const splash = createApp(SplashScreenLoader)
  const place = document.body.appendChild(document.createElement('div'))
  splash.mount(place)
  return () => {
    splash.unmount()
    place.remove()
  }
}

import { draw } from './draw'

declare global {
  interface Window {
    /** The functions that the test page's component exposes. */
    page: {
      events: string[]
      carousel: Record<string, (...given: unknown[]) => unknown>
      set(values: { slides?: number; isShown?: boolean }): Promise<void>
      video: { startVideo(): Promise<void> }
    }
  }
}

Object.assign(window, { page: draw(location.href).mount('#app') })

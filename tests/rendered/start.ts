import { draw } from './draw'

/** The page's component, for tests that call it. */
Object.assign(window, { page: draw(location.href).mount('#app') })

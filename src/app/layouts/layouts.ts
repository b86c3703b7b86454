import { defineAsyncComponent } from 'vue'
import { layoutLoaders } from '../layoutLoaders'
import DefaultLayout from './DefaultLayout.vue'

/** The layouts as the root component draws them. */
export const layouts = {
  default: DefaultLayout,
  empty: defineAsyncComponent(layoutLoaders.empty),
  minimal: defineAsyncComponent(layoutLoaders.minimal),
}

/**
 * The workbench shows components in all their states, for work on them and for browser tests. It has its own entry
 * (workbench.html), so none of it gets into the shop's build. `npm run dev` opens it at /workbench;
 * tests/provideSite.ts builds it for the tests. To add a component, put a file `Name.workbench.vue` beside it, with a
 * `figure` for each state.
 */

import { buildConfig } from '@/core/config'
import { buildApp } from '../buildApp'
import Workbench from './Workbench.vue'
import './utilities.css'

const { app, router } = await buildApp({ config: { ...buildConfig, baseUrl: location.origin } })
router.addRoute({ path: '/workbench', name: 'workbench', component: Workbench, meta: { layout: 'empty' } })
app.use(router)
await router.isReady()
app.mount('#app')

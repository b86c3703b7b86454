/**
 * The workbench shows components in their states, for work on them and for browser tests. It is an entry of its own
 * (workbench.html), so the shop's build has nothing of it: `npm run dev` opens it at /workbench, and tests/provideSite.ts
 * builds it for the tests. To show a component, put a file `Name.workbench.vue` beside it, with a `figure` for each state.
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

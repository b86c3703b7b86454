import { type ComponentMountingOptions, mount } from '@vue/test-utils'
import { expect, inject, onTestFinished } from 'vitest'
import { type Component, defineComponent } from 'vue'
import { buildApp } from '@/app/buildApp'
import { buildConfig } from '@/core/config'
import { i18n } from '@/core/i18n'
import { getEsTaskClient, getTaskClient } from '@/data/clients/client'
import { focusClean } from '@/ui/focusClean'
import { controls } from '../sample/controls'
import type { Fault } from '../sample/Shop'

export interface OpenAppOptions {
  /** The platform on which the app runs; "browser" if left out. */
  target?: 'browser' | 'android' | 'ios'
  /** Opens this page and waits for it. Without a path, the app starts without a page. */
  path?: string
  /** Faults of the storefront from the start on. */
  faults?: Fault[]
}

const drawnInPlace = defineComponent(
  (_, { slots }) =>
    () =>
      slots.default?.(),
  { props: ['target'] },
)

/** Starts the real app with its own storefront, as on a page that no server has rendered. */
export async function openApp({ target = 'browser', path, faults = [] }: OpenAppOptions = {}) {
  const url = `${inject('storefrontUrl')}/~${crypto.randomUUID()}`
  const storefront = controls(url)
  await Promise.all(faults.map(storefront.addFault))

  const phone = target === 'browser' ? '' : target
  if (path) history.replaceState(null, '', phone ? `#${path}` : path)
  const application = await buildApp({
    config: {
      ...buildConfig,
      isAndroidApp: target === 'android',
      isIosApp: target === 'ios',
      isMobileApp: target !== 'browser',
      mobileAppOsType: phone,
      mobileType: phone,
      baseUrl: url,
      api: { url },
      logger: { endpoint: `${url}/logger` },
      images: { ...buildConfig.images, baseUrl: `${url}/mobile-img/` },
      retry: { ...buildConfig.retry, delay: 1 },
    },
  })
  const { app, store, router, head } = application
  onTestFinished(async () => {
    router.options.history.destroy()
    expect(await storefront.getUnknownCalls()).toEqual([])
  })
  if (path) {
    app.use(router)
    await router.isReady()
  }

  return {
    ...application,
    taskClient: getTaskClient(),
    esTaskClient: getEsTaskClient(),
    storefront,
    /** Draws a component as a part of this app. */
    mount: <T extends Component>(component: T, options: ComponentMountingOptions<T> = {}) =>
      mount(component, {
        attachTo: document.body,
        ...options,
        global: {
          directives: { focusClean },
          stubs: { MovedTo: drawnInPlace }, // so that `find` sees what a component draws at the end of the page
          ...options.global,
          plugins: [store, router, i18n, head, ...(options.global?.plugins ?? [])],
        },
      } as ComponentMountingOptions<T>),
  }
}

import { basename, relative } from 'node:path'
import type { Plugin, Rolldown } from 'vite'

interface Area {
  name: string
  from: string[]
  except?: string[]
  only?: RegExp
}

/**
 * What comes together is one file: a customer who taps something must not wait for many, of which one asks for the next.
 * Each begins from the modules or folders named here; what these import comes along, unless a line above or the frame,
 * with which every page begins, has it. All that no line knows comes when it is asked for.
 */
const joinedFiles: Area[] = [
  {
    // The outermost part of the pages that customers come to first.
    name: 'pages',
    from: [
      'src/app/UserSessionStarter.ts',
      'src/catalog/Category.vue',
      'src/content/home/Home.vue',
      'src/content/home/VariantSetter.vue',
      'src/data/modules/category/category.ts',
      'src/data/modules/homepage/homepage.ts',
      'src/data/modules/product/product.ts',
      'src/product/ProductPage.vue',
    ],
  },
  // Styles are one file: of several, the wrong one would win until all have come, or for good.
  {
    name: 'styles',
    only: /\.css$/,
    from: ['src/app/', 'src/cart/', 'src/catalog/', 'src/content/', 'src/product/', 'src/ui/', 'src/wishlist/'],
    except: ['src/content/delivery/', 'src/ui/content/', 'src/ui/styles/content.css'],
  },
  // The editors' texts have styles of their own, which are long.
  { name: 'texts', from: ['src/ui/content/', 'src/ui/styles/content.css'] },
  // The start of everybody who has a session, a cart or a wishlist.
  {
    name: 'session',
    from: [
      'src/data/modules/basket/basket.count.ts',
      'src/data/modules/push-notifications.actions.ts',
      'src/data/modules/user/user.session.ts',
      'src/data/modules/user/user.ts',
      'src/data/modules/wishlist.actions.ts',
    ],
  },
  {
    name: 'kit',
    from: ['src/app/', 'src/core/', 'src/data/', 'src/ui/'],
    except: [
      'src/app/phone/',
      'src/app/showSplash.ts',
      'src/app/startUnrendered.ts',
      'src/app/initWebPushMessaging.ts',
      'src/data/clients/sendFromShell.ts',
      'src/data/modules/delivery/',
      'src/data/modules/returns/',
      'src/data/modules/user/',
      'src/data/modules/vl-checkout/',
      'src/ui/footer/StoreCodes.vue',
      'src/ui/map/',
      'src/ui/media/ZoomPicture.vue',
      'src/ui/phone/',
    ],
  },
  { name: 'catalogue', from: ['src/catalog/'] },
  {
    name: 'product',
    from: ['src/cart/', 'src/product/', 'src/wishlist/'],
    except: ['src/product/availability/', 'src/product/gallery/ProductGalleryOverlay.vue', 'src/product/reservation/'],
  },
  { name: 'trackers', from: ['src/analytics/'] },
]

function isIn({ from, except = [], only = /./ }: Area, id: string) {
  const path = relative('', id)
  return only.test(path) && from.some(start => path.startsWith(start)) && !except.some(start => path.startsWith(start))
}

/**
 * A page needs most of its first script at once. With this at its very beginning, Chromium compiles it beside the page,
 * not function by function when they are called, which holds the page up. Of the others a first page calls too little.
 */
const compileWhole = '//# allFunctionsCalledOnLoad\n'

export const joinFiles = (): Plugin => ({
  name: 'join-files',
  apply: 'build',
  applyToEnvironment: ({ name }) => name === 'client',
  config(_, { isSsrBuild }) {
    if (isSsrBuild) return
    const groups = joinedFiles.map(area => ({ name: area.name, test: (id: string) => isIn(area, id) }))
    const frame = { name: 'frame', tags: ['$initial' as const] }
    const output = { codeSplitting: { groups: [frame, ...groups] } }
    // Some parts of the trackers are imported both late and plainly, which the build would warn of.
    const checks = { ineffectiveDynamicImport: false }
    return { build: { rolldownOptions: { output, checks } } }
  },
  buildEnd() {
    const paths = [...this.getModuleIds()].map(id => relative('', id))
    for (const start of joinedFiles.flatMap(({ from, except = [] }) => [...from, ...except]))
      if (!paths.some(path => path.startsWith(start)))
        this.error(`tools/joinFiles.ts names "${start}": nothing is there`)
  },
  generateBundle: {
    order: 'post',
    /** Marks the first script, and lists the parts of joined files by their source, as the server looks them up. */
    handler(_, bundle) {
      const list = bundle['manifest.json'] as Rolldown.OutputAsset
      const manifest = JSON.parse(String(list.source))
      for (const file of Object.values(bundle)) {
        if (file.type !== 'chunk') continue
        if (file.isEntry) file.code = compileWhole + file.code
        if (file.facadeModuleId) continue
        for (const id of file.moduleIds) {
          const isPart = this.getModuleInfo(id)?.dynamicImporters.length
          if (isPart) manifest[relative('', id)] ??= manifest[`_${basename(file.fileName)}`]
        }
      }
      list.source = JSON.stringify(manifest, null, 2)
    },
  },
})

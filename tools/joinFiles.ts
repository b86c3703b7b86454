import { basename, relative } from 'node:path'
import type { Plugin, Rolldown } from 'vite'

interface Area {
  name: string
  from: string[]
  except?: string[]
  only?: RegExp
}

/**
 * Joins modules that are needed together into one file, so that no tap has to wait for many small ones. Each entry
 * names the modules or folders with which its file begins. Their imports are added, unless an entry above or the frame
 * has them; the frame is what every page loads first. Modules without an entry load when they are needed.
 */
const joinedFiles: Area[] = [
  {
    // The outer parts of the pages that customers open first.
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
  // All styles are in one file. With several, a wrong rule would win until all have loaded, or for good.
  {
    name: 'styles',
    only: /\.css$/,
    from: ['src/app/', 'src/cart/', 'src/catalog/', 'src/content/', 'src/product/', 'src/ui/', 'src/wishlist/'],
    except: ['src/content/delivery/', 'src/ui/content/', 'src/ui/styles/content.css'],
  },
  // The long styles for the editors' texts have their own file.
  { name: 'texts', from: ['src/ui/content/', 'src/ui/styles/content.css'] },
  // The start for everybody with a session, a cart or a wishlist.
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
  // Who goes to the checkout needs most of these one after the other.
  { name: 'checkout', from: ['src/data/modules/vl-checkout/'] },
  { name: 'trackers', from: ['src/analytics/'] },
]

function isIn({ from, except = [], only = /./ }: Area, id: string) {
  const path = relative('', id)
  return only.test(path) && from.some(start => path.startsWith(start)) && !except.some(start => path.startsWith(start))
}

/**
 * Every page needs most of the first script at once. With this comment at its start, Chromium compiles the whole script
 * in the background, not each function when it is called, which would hold up the page. The other scripts have too much
 * that a first page doesn't call.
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
    // Turns off the warning that some parts of the trackers are imported in both ways, at once and later.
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
    /**
     * Puts the comment into the first script. Also adds the parts of joined files to the manifest, where the server
     * looks for them by their source.
     */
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

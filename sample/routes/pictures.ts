/*
 * Delivers pictures by path, drawing them on demand. The answer function tries three sources in
 * turn: a customer's upload, a mark sent as SVG, and a photo made from a drawing. Finished photos
 * are shared through the photos map, so the costly step runs once for each path, size and format
 * while the entry is kept. Both kinds of route only work out the path and size before they call
 * answer.
 */
import { gzipSync } from 'node:zlib'
import type { FastifyInstance, FastifyReply } from 'fastify'
import { brands } from '../assortment/brands'
import { categories } from '../assortment/categories'
import { getProducts, labels } from '../assortment/products'
import { drawMenuTile } from '../listing/catalogMenu'
import { drawProduct } from '../pictures/drawProduct'
import { drawShop } from '../pictures/drawShop'
import { drawBrand, drawLabel } from '../pictures/marks'
import { drawOutfit } from '../pictures/outfits'
import { drawLooks, drawScene, drawTitled } from '../pictures/scenes'
import { takePhoto } from '../pictures/takePhoto'
import { findUpload } from '../product/writtenReviews'

type Format = 'webp' | 'jpeg'

/** Pictures that stay drawings, such as those with words. All others become photos. */
function drawMark(folder: string, name: string, width: number, height: number) {
  if (folder === 'labels') {
    const label = Object.values(labels).find(({ image }) => image === `labels/${name}.svg`)
    return label && drawLabel(label.name)
  }
  if (folder === 'shops') return drawShop(name)
  if (folder === 'catalog/category' && name.startsWith('menu-')) return drawMenuTile(name, width, height)
  // The category folder holds three kinds of picture: menu tiles, brands by their url_key and
  // categories by id. A name that is no brand gives undefined here and is left to drawSubject.
  const brand = folder === 'catalog/category' && brands.find(({ url_key }) => url_key === name)
  return brand ? drawBrand(brand.name) : undefined
}

/** Draws what the photo at this path shows. */
function drawSubject(path: string, folder: string, name: string, width: number, height: number) {
  // This has to come before the next check, because the looks folder also begins with
  // "catalog/product/".
  if (folder === 'catalog/product/looks') return drawOutfit(name, width, height)
  if (path.startsWith('catalog/product/')) return drawProduct(path, width, height)
  if (folder === 'banners') return drawScene(name, width, height)
  if (folder === 'scenes') return drawScene(name, width, height, true)
  // The names "12" and "12-named" both belong to category 12. Only the second differs from its id,
  // and so gets the category's name drawn on it.
  const id = name.replace('-named', '')
  const category = folder === 'catalog/category' && categories.find(category => String(category.id) === id)
  if (!category) return
  const products = getProducts().filter(product => product.categories.includes(category))
  const looks = products.flatMap(({ record }) => record.image || []) // one product has no picture
  return id === name ? drawLooks(looks, width, height) : drawTitled(category.name, looks, width, height)
}

/** Photos that were made already, by path, size and format. Only the latest are kept. */
const photos = new Map<string, Promise<Buffer>>()

async function answer(reply: FastifyReply, stored: string, width: number, height: number, format: Format) {
  reply.header('cache-control', 'public, max-age=86400')
  // Leading slashes go and repeated ones shrink to one: "//banners///a.svg" becomes
  // "banners/a.svg". Lookups and the cache key then see one spelling.
  const path = stored.replace(/^\/+/, '').replace(/\/{2,}/g, '/')
  // Uploads are looked up by the whole path, before the pattern below that accepts only names
  // ending in ".svg".
  const upload = findUpload(reply.request.shop, path)
  if (upload) return reply.type(upload.type).send(upload.file)
  // For "catalog/category/12.svg" the folder is "catalog/category" and the name "12". Other paths
  // leave both empty, and then only drawProduct, which goes by the path, can still match.
  const [, folder, name] = /^(.*)\/([^/]+)\.svg$/.exec(path) ?? ['', '', '']
  const mark = drawMark(folder, name, width, height)
  if (mark) {
    const isZipped = /\bgzip\b/.test(reply.request.headers['accept-encoding'] ?? '')
    // The vary header makes caches keep the zipped and the plain answer apart; otherwise a client
    // without gzip could be given zipped bytes.
    reply.headers({ 'content-type': 'image/svg+xml', vary: 'accept-encoding' })
    return isZipped ? reply.header('content-encoding', 'gzip').send(gzipSync(mark)) : reply.send(mark)
  }

  const key = `${path} ${width} ${height} ${format}`
  let photo = photos.get(key)
  if (!photo) {
    const drawing = drawSubject(path, folder, name, width, height)
    if (!drawing) return reply.code(404).type('text/plain').send('There is no such picture')
    photo = takePhoto(drawing, width, height, format, ['banners', 'scenes'].includes(folder))
    // The promise is stored before the photo is ready, so requests that arrive meanwhile wait for
    // the same work instead of starting it again.
    photos.set(key, photo)
    // A Map yields its keys in the order of insertion, so the first is the photo made longest ago.
    // Being requested again does not move an entry back.
    if (photos.size > 2_000) photos.delete(photos.keys().next().value!)
  }
  return reply.type(`image/${format}`).send(await photo)
}

interface Sized {
  width: string
  height: string
  '*': string
}
/** Limits a photo's width or height: large ones need much memory, and nobody uses them. */
const toSize = (text: string, usual: number) => Math.min(Math.max(Math.round(Number(text)) || usual, 1), 2_000)

/** Pictures as the resizing service and the plain media folder deliver them. */
export function addPictures(server: FastifyInstance) {
  for (const [kind, format] of [
    ['resize', 'jpeg'],
    ['resizeWebP', 'webp'],
  ] as const) {
    server.get<{ Params: Sized }>(`/mobile-img/:width/:height/${kind}*`, ({ params }, reply) => {
      // A full address may stand in place of the path.
      const stored = params['*'].replace(/^\/?https?:\/\/[^/]+/, '').replace(/^\/+media\//, '')
      // Widths show how toSize works: "abc" and "0" give the usual 300, "-5" gives 1 and "5000"
      // gives 2000.
      return answer(reply, stored, toSize(params.width, 300), toSize(params.height, 450), format)
    })
  }
  // No size is given here, so 1000 by 1500 is used. Fastify prefers fixed paths, such as those
  // from addFrames, to this wildcard.
  server.get<{ Params: { '*': string } }>('/media/*', ({ params }, reply) =>
    answer(reply, params['*'], 1000, 1500, 'jpeg'),
  )
}

import { gzipSync } from 'node:zlib'
import type { FastifyInstance, FastifyReply, FastifyRequest } from 'fastify'
import { brands } from '../assortment/brands'
import { categories } from '../assortment/categories'
import { getProducts, labels } from '../assortment/products'
import { drawProduct } from '../pictures/drawProduct'
import { drawBrand, drawLabel } from '../pictures/marks'
import { drawLooks, drawScene } from '../pictures/scenes'

/** Draws the picture that is stored under a path. */
function draw(path: string, width: number, height: number) {
  const file = path.replace(/^\/+/, '').replace(/\/{2,}/g, '/')
  const name = /([^/]+)\.svg$/.exec(file)?.[1] ?? ''
  if (file.startsWith('catalog/product/')) return drawProduct(file, width, height)
  if (file.startsWith('banners/')) return drawScene(name, width, height)
  if (file.startsWith('labels/')) {
    const label = Object.values(labels).find(({ image }) => image === file)
    return label && drawLabel(label.name)
  }
  if (file.startsWith('catalog/category/')) {
    const brand = brands.find(({ url_key }) => url_key === name)
    if (brand) return drawBrand(brand.name)
    const category = categories.find(({ id }) => String(id) === name)
    const products = getProducts().filter(product => product.categories.includes(category!))
    return (
      category &&
      drawLooks(
        products.map(({ record }) => record.image),
        width,
        height,
      )
    )
  }
}

function answer(request: FastifyRequest, reply: FastifyReply, picture: string | undefined) {
  if (!picture) return reply.code(404).type('text/plain').send('There is no such picture')
  reply.headers({ 'content-type': 'image/svg+xml', 'cache-control': 'public, max-age=86400', vary: 'accept-encoding' })
  const isZipped = /\bgzip\b/.test(request.headers['accept-encoding'] ?? '')
  return isZipped ? reply.header('content-encoding', 'gzip').send(gzipSync(picture)) : reply.send(picture)
}

interface Sized {
  width: string
  height: string
  '*': string
}

/** Pictures as the resizing service and the plain media folder deliver them. */
export function addPictures(server: FastifyInstance) {
  for (const kind of ['resize', 'resizeWebP']) {
    server.get<{ Params: Sized }>(`/mobile-img/:width/:height/${kind}*`, (request, reply) => {
      const { width, height, '*': path } = request.params
      // A full address may stand in place of the path.
      const stored = path.replace(/^\/?https?:\/\/[^/]+/, '').replace(/^\/+media\//, '')
      return answer(request, reply, draw(stored, Number(width) || 300, Number(height) || 450))
    })
  }
  server.get<{ Params: { '*': string } }>('/media/*', (request, reply) =>
    answer(request, reply, draw(request.params['*'], 1000, 1500)),
  )
}

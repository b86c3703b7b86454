import { promisify } from 'node:util'
import { brotliCompress, constants, gzip } from 'node:zlib'
import type { FastifyReply, FastifyRequest } from 'fastify'

const encodings = {
  // A page takes some 4 ms, one more than at level 5. From level 9 on it would be 200.
  br: (text: string) => promisify(brotliCompress)(text, { params: { [constants.BROTLI_PARAM_QUALITY]: 7 } }),
  gzip: (text: string) => promisify(gzip)(text),
}

export async function sendCompressed(request: FastifyRequest, reply: FastifyReply, text: string) {
  const accepted = String(request.headers['accept-encoding'])
  const encoding = (['br', 'gzip'] as const).find(name =>
    new RegExp(`\\b${name}\\b(?!;\\s*q=0(\\.0+)?\\b)`).test(accepted),
  )
  reply.header('vary', 'accept-encoding')
  // As bytes: they take half the memory of Russian text while they wait for their reader.
  if (!encoding) return reply.send(Buffer.from(text))
  return reply.header('content-encoding', encoding).send(await encodings[encoding](text))
}

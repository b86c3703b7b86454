import { promisify } from 'node:util'
import { brotliCompress, constants, gzip } from 'node:zlib'
import type { FastifyReply, FastifyRequest } from 'fastify'

const encodings = {
  // A page takes some 3 ms and 2 MB. At level 7 it would be 8 MB, from level 9 on 200 ms.
  br: (text: string) => promisify(brotliCompress)(text, { params: { [constants.BROTLI_PARAM_QUALITY]: 6 } }),
  gzip: (text: string) => promisify(gzip)(text),
}

/** As many as Node.js has threads for it. A page takes 8 MB from the moment when its turn has come. */
const mostAtOnce = 4
const waiting: (() => void)[] = []
let compressing = 0

async function compress(encoding: keyof typeof encodings, text: string) {
  if (compressing === mostAtOnce) await new Promise<void>(resolve => waiting.push(resolve))
  else compressing++
  try {
    return await encodings[encoding](text)
  } finally {
    const next = waiting.shift()
    if (next) next()
    else compressing--
  }
}

export async function sendCompressed(request: FastifyRequest, reply: FastifyReply, text: string) {
  const accepted = String(request.headers['accept-encoding'])
  const encoding = (['br', 'gzip'] as const).find(name =>
    new RegExp(`\\b${name}\\b(?!;\\s*q=0(\\.0+)?\\b)`).test(accepted),
  )
  reply.header('vary', 'accept-encoding')
  // As bytes: Russian text takes twice as much memory while it waits for its reader.
  if (!encoding) return reply.send(Buffer.from(text))
  return reply.header('content-encoding', encoding).send(await compress(encoding, text))
}

/*
 * Serves videos from memory, whole or as the one byte range that the request names.
 */
import type { FastifyInstance } from 'fastify'
import { videos } from '../assortment/videos'

/** Videos in every size are the same file here. Players ask for it in pieces. */
export function addVideos(server: FastifyInstance) {
  server.get<{ Params: { name: string } }>('/media/video/:size/:name', (request, reply) => {
    const video = videos.get(request.params.name)
    if (!video) return reply.code(404).type('text/plain').send('There is no such video')
    reply.headers({
      'content-type': request.params.name.endsWith('.webm') ? 'video/webm' : 'video/mp4',
      'cache-control': 'public, max-age=86400',
      'accept-ranges': 'bytes',
    })
    // Several ranges at once, or another unit, don't match and get the whole file.
    const range = /^bytes=(\d*)-(\d*)$/.exec(request.headers.range ?? '')
    if (!range || range[0] === 'bytes=-') return reply.send(video)

    const [, first, last] = range
    // Without a first byte, the number counts from the end: "bytes=-300" of 1000 bytes starts at
    // 700, and "bytes=-5000" at 0.
    const start = first ? Number(first) : Math.max(0, video.length - Number(last))
    const end = first && last ? Math.min(Number(last), video.length - 1) : video.length - 1
    // "bytes=1000-" of 1000 bytes gives start 1000 and end 999, so there is nothing to send.
    if (start > end) return reply.code(416).header('content-range', `bytes */${video.length}`).send()
    reply.code(206).header('content-range', `bytes ${start}-${end}/${video.length}`)
    return reply.send(video.subarray(start, end + 1))
  })
}

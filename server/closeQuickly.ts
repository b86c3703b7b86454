import type { Socket } from 'node:net'
import type { FastifyInstance } from 'fastify'

/** Lets the server close right after its last answer. By itself it waits for browsers, which keep connections open. */
export function closeQuickly(server: FastifyInstance) {
  /** Connections on which nobody waits for an answer. */
  const idle = new Set<Socket>()
  let isClosing = false

  server.server.on('connection', (socket: Socket) => {
    idle.add(socket)
    socket.on('close', () => idle.delete(socket))
  })
  server.server.on('request', ({ socket }, response) => {
    idle.delete(socket)
    response.on('close', () => {
      if (isClosing) socket.destroySoon()
      else if (!socket.destroyed) idle.add(socket)
    })
  })
  server.addHook('preClose', async () => {
    isClosing = true
    for (const socket of idle) socket.destroy()
  })
  server.addHook('onSend', async (_, reply) => {
    if (isClosing) reply.header('connection', 'close')
  })
}

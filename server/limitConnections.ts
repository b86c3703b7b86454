import type { IncomingMessage, ServerResponse } from 'node:http'
import type { Socket } from 'node:net'
import type { FastifyInstance } from 'fastify'

/** Browsers ask for one thing at a time on a connection. */
const mostAtOnce = 10
/** Connections of a process. Browsers keep theirs open for the next page, and open another one if it has ended. */
const mostOpen = 3_000
/** Bytes in a process that wait for their readers. Those of ordinary pages don't: the system takes them at once. */
const mostUnread = 64 * 2 ** 20
/** Bytes of a file, a picture or a video that wait on a slow line. The rest comes once they are read. */
const mostOfStream = 2 ** 17
/** Milliseconds. */
const betweenLooks = 100

/** Whether we wait for the customer: the request isn't whole, or the answer is on its way. */
const waitsForCustomer = ({ req, headersSent }: ServerResponse) => !req.complete || headersSent

/**
 * Connections cost their senders nothing. Where there are too many, or too much lies unread, those end that have let us
 * wait longest: so everybody else gets through, however many a stranger opens.
 */
export function limitConnections(server: FastifyInstance) {
  /** With the answers that are due, the connection with the latest request last. */
  const connections = new Map<Socket, Set<ServerResponse>>()
  let nextLook = 0

  function end(socket: Socket) {
    connections.delete(socket)
    socket.destroy()
  }

  server.server.on('connection', (socket: Socket) => {
    // Once it has been read, the address stays known after the connection has ended.
    if (!socket.remoteAddress) return socket.destroy()
    const due = new Set<ServerResponse>()
    connections.set(socket, due)
    socket.on('close', () => {
      connections.delete(socket)
      for (const answer of due) {
        // Node.js tells only the first answer. Work on those that are queued behind it would be in vain, too.
        if (!answer.socket) answer.destroy().emit('close')
      }
    })
    if (connections.size <= mostOpen) return
    for (const [oldest, answers] of connections) {
      if ([...answers].every(waitsForCustomer)) return end(oldest)
    }
  })

  server.server.prependListener('request', ({ socket }: IncomingMessage, answer: ServerResponse) => {
    const due = connections.get(socket)
    if (!due) return
    due.add(answer)
    answer.on('close', () => due.delete(answer))
    if (due.size > mostAtOnce) return end(socket)
    connections.delete(socket)
    connections.set(socket, due)
    if (performance.now() > nextLook) endUnread()
  })
  // The rest of what came in one piece with a request that was too much.
  server.addHook('onRequest', async ({ raw }, reply) => {
    if (raw.socket.destroyed) return reply.hijack()
  })

  function endUnread() {
    nextLook = performance.now() + betweenLooks
    const unread = [...connections].flatMap(([socket, due]) => {
      let size = socket.writableLength
      for (const answer of due) if (!answer.socket) size += answer.writableLength
      return size > mostOfStream ? [{ socket, size }] : []
    })
    let total = unread.reduce((sum, { size }) => sum + size, 0)
    for (const { socket, size } of unread) {
      if (total <= mostUnread) return
      total -= size
      end(socket)
    }
  }
}

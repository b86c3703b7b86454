// @vitest-environment node
import { type AddressInfo, connect, type Socket } from 'node:net'
import fastify from 'fastify'
import { expect, onTestFinished, test } from 'vitest'
import { limitConnections } from './limitConnections'

/** A server with an answer that never comes, and one of 8 MB. */
async function start() {
  const server = fastify({ forceCloseConnections: true })
  limitConnections(server)
  const asked: string[] = []
  // Runs after the onRequest hooks, so a request that limitConnections hijacks there isn't listed.
  server.addHook('preHandler', async ({ url }) => void asked.push(url))
  server.get('/order', () => new Promise(() => {}))
  server.get('/big', async () => Buffer.alloc(8 * 2 ** 20))
  await server.listen({ host: '127.0.0.1', port: 0 })
  const { port } = server.server.address() as AddressInfo
  const sockets: Socket[] = []
  onTestFinished(async () => {
    for (const socket of sockets) socket.destroy()
    await server.close()
  })
  return {
    asked,
    /** Opens a connection, on which nothing is read that comes. */
    open(text = '') {
      // A connection that the server destroys may report a reset, and an error without a listener
      // would be thrown.
      const socket = connect(port, '127.0.0.1').on('error', () => {})
      socket.write(text)
      sockets.push(socket)
      return socket
    },
    countOpen: () => new Promise<number>(resolve => server.server.getConnections((_, count) => resolve(count))),
  }
}
const ask = (path: string) => `GET ${path} HTTP/1.1\r\nhost: localhost\r\n\r\n`

test('of too many connections, those end that have sent nothing whole for the longest time', async () => {
  const { asked, open, countOpen } = await start()
  // The oldest connection, but its request is whole and unanswered: it waits for the server, so it
  // is passed over.
  const order = open(ask('/order'))
  await expect.poll(() => asked).toEqual(['/order'])
  // Headers that never end bring no request event: no answer is due, and this connection goes
  // first. Reading lets the socket notice its end.
  const first = open('GET / HTTP/1.1\r\nhost:').resume()
  await expect.poll(countOpen).toBe(2)
  // With the two above, 3,102 connections come, 102 more than may stay.
  for (let number = 0; number < 3_100; number++) {
    open()
    if (number % 100 === 0) await new Promise(resolve => setTimeout(resolve, 5))
  }
  await expect.poll(() => first.destroyed).toBe(true)
  await expect.poll(countOpen).toBe(3_000)
  expect(order.destroyed).toBe(false)
})

test('of too many answers that nobody reads, the oldest end', async () => {
  const { asked, open, countOpen } = await start()
  for (let number = 1; number <= 30; number++) {
    open(ask('/big')).pause()
    await expect.poll(() => asked).toHaveLength(number)
    // Longer than the 100 ms between two looks, so the next request makes the server add up again
    // what lies unread.
    await new Promise(resolve => setTimeout(resolve, 110))
  }
  // Eight answers of 8 MB already make 64 MB, the most that may lie unread; 15 leaves a margin.
  expect(await countOpen()).toBeLessThan(15)
  open(ask('/order'))
  await expect.poll(() => asked).toContain('/order')
})

test('of thousands of requests on one connection hardly any is worked on', async () => {
  const { asked, open } = await start()
  const greedy = open(ask('/order').repeat(1_500)).resume()
  await expect.poll(() => greedy.destroyed).toBe(true)
  // The eleventh request ends the connection, and the onRequest hook drops those that find it
  // destroyed.
  expect(asked.length).toBeLessThanOrEqual(10)
})

import { STATUS_CODES } from 'node:http'
import type { FastifyReply } from 'fastify'

/** What went wrong inside stays inside. */
export const sendStatus = (reply: FastifyReply, code: number) =>
  reply.code(code).header('cache-control', 'no-store').type('text/plain').send(STATUS_CODES[code])

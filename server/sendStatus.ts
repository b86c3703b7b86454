import { STATUS_CODES } from 'node:http'
import type { FastifyReply } from 'fastify'

/** Answers with the status alone: what went wrong inside is nobody's business. */
export const sendStatus = (reply: FastifyReply, code: number) =>
  reply.code(code).header('cache-control', 'no-store').type('text/plain').send(STATUS_CODES[code])

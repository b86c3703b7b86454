/*
 * Draws a statement as a PDF from data that comes whole, as JSON, in the query of the address.
 */
import type { FastifyInstance, FastifyRequest } from 'fastify'
import type { StatementPrintData } from '@/data/records/return'
import { customerOf } from '../customers/customerOf'
import { drawStatement } from '../orders/drawStatement'

interface Question {
  data: string
  token: string
}

/** The only answer of the storefront API that isn't wrapped in `{ result }`. */
export function addStatement(server: FastifyInstance) {
  const path = '/api/ext/bx-user/print-formular'
  server.get(path, async (request: FastifyRequest<{ Querystring: Question }>, reply) => {
    const { shop, query } = request
    // Called only for what it may throw, before any drawing starts. It takes the kind of call that
    // the answer tables get, so one is put together here, with the token as its only real content.
    customerOf({ shop, query: { token: query.token }, headers: {}, params: {}, body: undefined, cityId: 1 })
    const statement = await drawStatement(JSON.parse(query.data) as StatementPrintData)
    return reply.headers({ 'cache-control': 'no-store', 'content-type': 'application/pdf' }).send(statement)
  })
}

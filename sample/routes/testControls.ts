import type { Answers } from '../answers'
import type { Fault } from '../Shop'

/** For tests: see controls.ts. */
export const testControls: Answers = {
  'POST /test/faults': ({ shop, body }: { shop: { faults: Fault[] }; body: Fault }) => void shop.faults.push(body),
  'GET /test/calls': ({ shop }) => shop.calls,
  'GET /test/logs': ({ shop }) => shop.logs,
  'GET /test/unknown-calls': ({ shop }) => shop.unknownCalls,
  'POST /test/reset': ({ shop }) => shop.reset(),
}

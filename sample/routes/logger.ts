/*
 * Appends what clients post to the shop's logs and sends no answer body, while posted loading
 * times are only acknowledged with true.
 */
import type { Answers, Call } from '../answers'

export const logger: Answers = {
  'POST /logger': ({ shop, body }: Call<Record<string, unknown>>) => void shop.logs.push(body),
  /** Loading times on customers' devices. */
  'POST /api/ext/bx-metrics/save-client-metrics': () => true,
}

import { chooseMessage, hasError } from '../clients/chooseMessage'

/** Fails if the search index answered with an `error` and status 200, which its client takes for an answer. */
export function refuseError<Answer>(answer: Answer): Answer {
  if (hasError({ result: answer })) throw new Error(chooseMessage({ result: answer }))
  return answer
}

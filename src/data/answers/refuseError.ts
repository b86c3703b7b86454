import { chooseMessage, hasError } from '../clients/chooseMessage'

/** The search index's client hands on an `error` that comes with status 200. To who asked for content it is a failure. */
export function refuseError<Answer>(answer: Answer): Answer {
  if (hasError({ result: answer })) throw new Error(chooseMessage({ result: answer }))
  return answer
}

import { withoutReferences } from '../answers/plainText'

/** The form of the storefront's answers. A server in front of it may send anything else. */
export type Envelope = { result?: unknown; code?: number | string } | null | undefined
type Failure = { errorMessage?: unknown; error?: unknown; message?: unknown; resultCode?: unknown } | null | undefined

/** What a failed call's `result` tells. */
export const readFailure = (body: unknown): NonNullable<Failure> => ((body as Envelope)?.result as Failure) ?? {}

const toText = (value: unknown) => (typeof value === 'string' || typeof value === 'number' ? String(value) : '')

/** An `error` in the answer, whatever its form; servers also write "none" as an empty text, list or record. */
export function hasError(body: unknown) {
  const { error } = readFailure(body)
  return typeof error === 'object' && error ? Object.keys(error).length > 0 : !!error
}

/** The text that tells best what went wrong: the server's own words, else those of the transport. */
export function chooseMessage(body: unknown, ownMessage = ''): string {
  const { errorMessage, error } = readFailure(body)
  const inner = error as Failure
  const isStatusOnly = ownMessage.includes('Request failed with status code')
  const result = (body as Envelope)?.result
  const texts = [errorMessage, isStatusOnly ? '' : ownMessage, inner?.errorMessage, inner?.message, error, result]
  return withoutReferences(texts.map(toText).find(Boolean) ?? ownMessage)
}

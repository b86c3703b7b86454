const toText = (value: unknown) => (typeof value === 'string' || typeof value === 'number' ? String(value) : '')

/** An `error` in the answer, whatever its form; servers also write "none" as an empty text, list or record. */
export function hasError(body: unknown) {
  const { error } = Object(Object(body).result)
  return typeof error === 'object' && error ? Object.keys(error).length > 0 : !!error
}

/** The text that tells best what went wrong: the server's own words, else those of the transport. */
export function chooseMessage(body: unknown, ownMessage = ''): string {
  const { result } = Object(body)
  const { errorMessage, error } = Object(result)
  const isStatusOnly = ownMessage.includes('Request failed with status code')
  const texts = [errorMessage, isStatusOnly ? '' : ownMessage, error?.errorMessage, error?.message, error, result]
  return texts.map(toText).find(Boolean) ?? ownMessage
}

/*
 * Puts a failed fetch into an ApiError: an Error gives its message, an answer gives what its body
 * says.
 */
import { chooseMessage } from './chooseMessage'
import type { ApiError } from './client'
import type { WebResponse } from './RequestSender'

export const WebErrorBuilder = {
  buildError(failure: WebResponse | Error): ApiError {
    if (failure instanceof Error) return { message: failure.message }

    const { status, ok, data } = failure
    if (status === 404 && typeof data === 'string') return { code: status, message: 'Missing API endpoint' }
    // Object() makes null or a text destructurable, so a body without JSON gives undefined fields.
    const { code, result } = Object(data)
    return {
      message: chooseMessage(data, ok ? '' : `Request failed with status code ${status}`),
      code: code || undefined,
      resultCode: result?.resultCode || undefined,
    }
  },
}

/*
 * Puts a failed phone call into an ApiError. With a status it gets a code and the body's message,
 * otherwise only a text.
 */
import type { HttpResponse } from '@capacitor/core'
import { failureText } from '@/core/failureText'
import { chooseMessage } from './chooseMessage'
import type { ApiError } from './client'

export const NativeErrorBuilder = {
  buildError: (failure: HttpResponse | Error | string): ApiError =>
    typeof failure === 'object' && 'status' in failure
      ? { code: failure.status, message: chooseMessage(failure.data) }
      : { message: failureText(failure) },
}

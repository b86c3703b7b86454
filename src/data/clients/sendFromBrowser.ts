import { failureText } from '@/core/failureText'
import type { Call } from './call'
import { hasError } from './chooseMessage'
import { RequestSender } from './RequestSender'
import { checkVaritiBlock } from './responseChecks'
import { WebErrorBuilder } from './WebErrorBuilder'

/** Gives the `result` of the call's answer. Rejects with an `ApiError`, or with a text where no server spoke. */
export async function sendFromBrowser<T>(call: Call, clientName: string): Promise<T> {
  const response = await RequestSender.sendRequest(call).catch(failure => {
    throw WebErrorBuilder.buildError(failure)
  })
  try {
    checkVaritiBlock(response, clientName)
  } catch (failure) {
    throw failureText(failure)
  }
  const { ok, status, data } = response
  if (status === 404 && call.isMissingNull && typeof data === 'object') return null as T
  if (!ok || (!call.readsError && hasError(data))) throw WebErrorBuilder.buildError(response)
  const { result } = Object(data)
  if (result === undefined) throw 'Response result is undefined'
  return result
}

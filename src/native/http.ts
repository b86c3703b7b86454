import { Capacitor, CapacitorHttp, type HttpOptions, type HttpResponse } from '@capacitor/core'

type ShellRequest = Pick<HttpOptions, 'url' | 'method' | 'headers' | 'data' | 'readTimeout' | 'responseType'>

/** Sends through the phone's shell. An error status is an answer, too: only a request without an answer fails. */
export const http = {
  async request(request: ShellRequest): Promise<HttpResponse> {
    if (Capacitor.isNativePlatform()) return CapacitorHttp.request(request)

    // In a browser it sends with `fetch`, which has no time-out of its own.
    const signal = request.readTimeout ? AbortSignal.timeout(request.readTimeout) : undefined
    try {
      return await CapacitorHttp.request({ ...request, webFetchExtra: { signal } })
    } catch (failure) {
      throw signal?.aborted ? new Error('timeout') : failure
    }
  },
}

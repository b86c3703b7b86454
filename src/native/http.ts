import { Capacitor, CapacitorHttp, type HttpOptions, type HttpResponse } from '@capacitor/core'

type ShellRequest = Pick<HttpOptions, 'url' | 'method' | 'headers' | 'data' | 'readTimeout' | 'responseType'>

/** Sends through the phone shell. Every status is an answer; only a request without one fails, with a text. */
export const http = {
  async request(request: ShellRequest): Promise<HttpResponse> {
    if (Capacitor.isNativePlatform()) return CapacitorHttp.request(request)

    // In a browser it sends with `fetch`, which knows no time-out of its own.
    const signal = request.readTimeout ? AbortSignal.timeout(request.readTimeout) : undefined
    try {
      return await CapacitorHttp.request({ ...request, webFetchExtra: { signal } })
    } catch (failure) {
      throw signal?.aborted ? new Error('timeout') : failure
    }
  },
}

import { resolveApiUrl } from '../../clients/call'
import { getTaskClient } from '../../clients/client'
import type { StatementPrintData } from '../../records/return'
import type { Store } from '../../store'
import { logReturnError } from './logReturnError'

const type = 'application/pdf'

/** The filled-in statement to print and sign, a PDF. The phone app gets it as Base64, as its preview wants it. */
export async function getStatement({ state, dispatch }: Store, data: StatementPrintData): Promise<Blob | string> {
  try {
    const link = await dispatch('user/getPrintLink', data)
    const document = state.config.isMobileApp
      ? await getTaskClient().get<string>(link, { headers: { 'Content-Type': type }, responseType: 'blob' })
      : await (await fetch(resolveApiUrl(link), { signal: AbortSignal.timeout(60_000) })).blob()
    const start = typeof document === 'string' ? atob(document.slice(0, 8)) : await document.slice(0, 4).text()
    if (!start.startsWith('%PDF')) throw new Error('Not a PDF')
    return document
  } catch (failure) {
    throw logReturnError(state, failure, 'Ошибка при загрузке заявления на возврат', 'statement')
  }
}

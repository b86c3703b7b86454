import { notify } from '@/data/notify'

/**
 * For a page whose files could not be had. An older version's are gone from the server, and the page is opened there;
 * without a connection the customer keeps the page that they have.
 */
export async function openOnServer(path: string) {
  try {
    const { ok } = await fetch('/version', { cache: 'no-store', signal: AbortSignal.timeout(5000) })
    if (!ok) throw new Error('The server has no answer')
    // A path may begin with two slashes, and would name a host of its own.
    location.assign(location.origin + path)
  } catch {
    const message = 'Страница не открылась. Проверьте подключение к интернету и попробуйте ещё раз.'
    await notify('error', message, 'client-entry :: Переход без соединения')
  }
}

import { notify } from '@/data/notify'

/**
 * For a page whose files could not be loaded. If they are gone because there is a new version, the server opens the
 * page. Without a connection, the customer keeps the present page.
 */
export async function openOnServer(path: string) {
  try {
    const { ok } = await fetch('/version', { cache: 'no-store', signal: AbortSignal.timeout(5000) })
    if (!ok) throw new Error('The server has no answer')
    // With the origin in front, since a path that begins with two slashes would lead to another host.
    location.assign(location.origin + path)
  } catch {
    const message = 'Страница не открылась. Проверьте подключение к интернету и попробуйте ещё раз.'
    await notify('error', message, 'client-entry :: Переход без соединения')
  }
}

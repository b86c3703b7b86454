import type { BrowserWindow } from './inAppBrowser'
import { windowEvents } from './windowEvents'

/** Stands in for the shell's window in a browser. It reports a page only once that loads, so it can't hold it back. */
export function openFrame(url: string): BrowserWindow {
  const { tell, ...events } = windowEvents()
  const dialog = document.createElement('dialog')
  dialog.style.cssText = 'width:100%;max-width:none;height:100%;max-height:none;padding:0;border:0'
  const button = document.createElement('button')
  button.textContent = 'Закрыть'
  button.style.cssText = 'height:48px;padding:0 20px;border:0;background:none'
  const frame = document.createElement('iframe')
  frame.title = 'Страница банка'
  frame.src = url
  frame.style.cssText = 'display:block;width:100%;height:calc(100% - 48px);border:0'

  let shown = url
  const timer = setInterval(() => {
    const address = readAddress(frame)
    if (!address || address === shown) return
    shown = address
    tell('beforeload', { url: address }, () => {})
  }, 50)
  function close() {
    clearInterval(timer)
    if (!dialog.isConnected) return
    dialog.remove()
    tell('exit')
  }
  button.onclick = dialog.oncancel = close
  dialog.append(button, frame)
  document.body.append(dialog)
  dialog.showModal()

  return { ...events, close }
}

/** Browsers don't tell the address of another host's page. */
function readAddress({ contentWindow }: HTMLIFrameElement) {
  try {
    const address = contentWindow?.location.href
    return address === 'about:blank' ? undefined : address
  } catch {
    return undefined
  }
}

import { notify } from '@/data/notify'

export function useCopyPromocode() {
  /** False when the device refuses. */
  async function copyPromocode(code: string): Promise<boolean> {
    try {
      await navigator.clipboard.writeText(code)
      return true
    } catch {
      return copySelected(code)
    }
  }

  const successCopyNotify = (code: string) =>
    notify('success', `Ваш промокод ${code} скопирован. Примените его в чекауте`, 'Копирование промокода')

  return { copyPromocode, successCopyNotify }
}

/** Older web views copy only what is selected. */
function copySelected(text: string): boolean {
  const selection = getSelection()
  const selected = selection?.rangeCount ? selection.getRangeAt(0) : undefined
  const area = document.createElement('textarea')
  area.value = text
  area.readOnly = true
  area.style.cssText = 'position: absolute; left: -9999px'
  document.body.append(area)
  area.select()
  const isCopied = document.execCommand('copy')
  area.remove()
  if (selected) {
    selection!.removeAllRanges()
    selection!.addRange(selected)
  }
  return isCopied
}

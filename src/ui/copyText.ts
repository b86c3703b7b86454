/** False when the device refuses. */
export async function copyText(text: string): Promise<boolean> {
  try {
    await navigator.clipboard.writeText(text)
    return true
  } catch {
    return copySelected(text)
  }
}

/** Older web views copy only what is selected. */
function copySelected(text: string): boolean {
  const selection = getSelection()
  // Selecting the textarea below can take the customer's own selection away, so its range is kept
  // first. With a `rangeCount` of 0 there is nothing to put back.
  const selected = selection?.rangeCount ? selection.getRangeAt(0) : undefined
  const area = document.createElement('textarea')
  area.value = text
  // Being read-only, it opens no keyboard on a phone when it is selected.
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

const key = 'referer'

/** Whether the customer came from the sister shop in this tab. Some browsers close their storage to pages. */
export function isFromSisterShop() {
  try {
    return sessionStorage.getItem(key) === 'Korvane'
  } catch {
    return false
  }
}

export function forgetSisterShop() {
  try {
    sessionStorage.removeItem(key)
  } catch {
    // Nothing is kept there.
  }
}

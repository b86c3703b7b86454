/** The kind of device, by its user agent. Counts until the window's width is known. */
export function deviceOf(userAgent: string): 'phone' | 'tablet' | 'desktop' | 'tv' | 'bot' {
  if (/bot\b|crawl|spider|slurp|preview/i.test(userAgent)) return 'bot'
  if (/smart-?tv|\btv\b|web0s|^(?!.*mobile).*tizen/i.test(userAgent)) return 'tv'
  if (/ipad|tablet|^(?!.*mobile).*android/i.test(userAgent)) return 'tablet'
  return /mobi|iphone|ipod/i.test(userAgent) ? 'phone' : 'desktop'
}

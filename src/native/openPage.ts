import type { BrowserPlugin } from '@capacitor/browser'
import { registerPlugin } from '@capacitor/core'

const browser = registerPlugin<Pick<BrowserPlugin, 'open'>>('Browser', {
  web: { open: async ({ url }: { url: string }) => void window.open(url, '_blank', 'noopener') },
})

/** Opens an address over the phone app: a document, or another site. */
export const openPage = (url: string) => browser.open({ url })

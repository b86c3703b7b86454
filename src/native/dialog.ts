import { registerPlugin } from '@capacitor/core'
import type { DialogPlugin } from '@capacitor/dialog'

const joined = (...lines: (string | undefined)[]) => lines.filter(Boolean).join('\n\n')

/** The phone's own dialogs. */
export const dialog = registerPlugin<Pick<DialogPlugin, 'confirm' | 'prompt'>>('Dialog', {
  web: {
    confirm: async ({ title, message }: { title?: string; message: string }) => ({
      value: confirm(joined(title, message)),
    }),
    async prompt({ title, message }: { title?: string; message: string }) {
      const value = prompt(joined(title, message))
      return { value: value ?? '', cancelled: value === null }
    },
  },
})

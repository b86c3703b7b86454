import type { DialogPlugin } from '@capacitor/dialog'
import { registerService } from './registerService'

/** The phone's own dialogs. */
export const dialog = registerService<Pick<DialogPlugin, 'confirm' | 'prompt'>>('Dialog', shell => shell.dialog)

import { registerPlugin } from '@capacitor/core'
import { saveFile } from './saveFile'

interface FilePreviewPlugin {
  /** Shows a document over the app. */
  previewBase64(document: { base64: string; mimeType: string; name: string }): Promise<unknown>
}

/** The phone shell's preview of files. In a browser the file is saved instead. */
export const filePreview = registerPlugin<FilePreviewPlugin>('FilePreview', {
  web: {
    async previewBase64({ base64, mimeType, name }: Parameters<FilePreviewPlugin['previewBase64']>[0]) {
      const bytes = Uint8Array.from(atob(base64), letter => letter.charCodeAt(0))
      saveFile(new Blob([bytes], { type: mimeType }), name)
    },
  },
})

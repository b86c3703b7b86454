/*
 * Turns base64 text into a document on screen: the shell decodes it while writing the file, whose
 * `uri` then goes to the viewer, and the browser branch decodes it by hand.
 */
import { Capacitor, registerPlugin } from '@capacitor/core'
import type { FileViewerPlugin } from '@capacitor/file-viewer'
import type { Directory } from '@capacitor/filesystem'
import { filesystem } from './filesystem'
import { saveFile } from './saveFile'

interface FileRecord {
  base64: string
  mimeType: string
  name: string
}

const fileViewer = registerPlugin<Pick<FileViewerPlugin, 'openDocumentFromLocalPath'>>('FileViewer')

/** Shows a document over the app, from a temporary file. In a browser it is saved instead. */
export const filePreview = {
  async previewBase64({ base64, mimeType, name }: FileRecord) {
    if (!Capacitor.isNativePlatform()) {
      // `atob` gives one letter per byte: "QUI=" becomes "AB", and that the bytes 65 and 66.
      const bytes = Uint8Array.from(atob(base64), letter => letter.charCodeAt(0))
      return saveFile(new Blob([bytes], { type: mimeType }), name)
    }
    const { uri } = await filesystem.writeFile({ path: name, data: base64, directory: 'CACHE' as Directory })
    await fileViewer.openDocumentFromLocalPath({ path: uri })
  },
}

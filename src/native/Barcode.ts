import type { BarcodeScannerPlugin } from '@capacitor-mlkit/barcode-scanning'
import { $bus } from '@/core/application'
import { openAppSettings } from './openAppSettings'
import { registerService } from './registerService'

const scanner = registerService<
  Pick<BarcodeScannerPlugin, 'checkPermissions' | 'requestPermissions' | 'startScan' | 'stopScan' | 'addListener'>
>('BarcodeScanner', shell => shell.scanner as never)

const isGranted = (camera: string) => camera === 'granted' || camera === 'limited'

/** Ends the scan that runs, with what was read if anything. */
let finish = (_text?: string) => {}

/** The phone's camera reads codes; its picture lies under the page. */
export const Barcode = {
  async didUserGrantPermission() {
    const { camera } = await scanner.checkPermissions()
    if (isGranted(camera)) return true
    if (camera !== 'denied') return isGranted((await scanner.requestPermissions()).camera)
    // The phone doesn't ask a second time.
    await openAppSettings()
    return false
  },

  /** Gives nothing without a permission, or when the customer turns away. */
  async startScan(): Promise<string | undefined> {
    if (!(await Barcode.didUserGrantPermission())) return
    const scanned = new Promise<string | undefined>(resolve => {
      finish = resolve
    })
    const listener = await scanner.addListener('barcodesScanned', ({ barcodes: [barcode] }) => {
      if (barcode) finish(barcode.rawValue || barcode.displayValue)
    })
    try {
      Barcode.barcodeBackgroundEvent(true)
      await scanner.startScan()
      return await scanned
    } finally {
      void listener.remove()
      Barcode.stopScan()
    }
  },

  stopScan() {
    finish()
    scanner.stopScan().catch(console.error)
    Barcode.barcodeBackgroundEvent(false)
  },

  /** Whether the scanner's screen takes the place of the page. */
  barcodeBackgroundEvent(isVisible: boolean) {
    $bus.$emit('barcode-visibility', isVisible)
  },
}

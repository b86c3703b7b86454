import type { AppTrackingTransparencyPlugin } from 'capacitor-plugin-app-tracking-transparency'
import { registerService } from './registerService'

const service = registerService<AppTrackingTransparencyPlugin>(
  'AppTrackingTransparency',
  shell => shell.trackingTransparency,
)

/** Whether iOS lets us follow the customer: "authorized" is yes. Fails on other systems. */
export const TrackingTransparencyClient = {
  getTrackingStatus: async () => (await service.getStatus()).status,
  /** Shows the system's question, if it may still be asked. */
  requestPermission: async () => (await service.requestPermission()).status,
}

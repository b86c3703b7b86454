import type { StatusBarPlugin, Style } from '@capacitor/status-bar'
import { registerService } from './registerService'

const statusBar = registerService<Pick<StatusBarPlugin, 'setStyle'>>('StatusBar', shell => shell.statusBar)

/** Dark letters, for the light page below them. */
export const setLightStatusBar = () => statusBar.setStyle({ style: 'LIGHT' as Style })

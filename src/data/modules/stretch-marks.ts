import type { StretchMarkData } from '../records/content'

interface StretchMarksState {
  /** Promotional strips by the code of the page that shows them. */
  stretchMarksByPage: Record<string, StretchMarkData[]>
}

export const stretchMarks = {
  state: (): StretchMarksState => ({ stretchMarksByPage: {} }),
}

declare module '@/data/store' {
  interface Modules {
    'stretch-marks': typeof stretchMarks
  }
}

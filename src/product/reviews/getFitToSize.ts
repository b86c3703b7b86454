import type { FitToSizeAggregate } from '@/data/records/review'

/** What customers say of the fit. */
export interface FitToSizeVerdicts {
  filteredFitToSize: FitToSizeAggregate[]
  /** What most of them say. */
  maxReleventFilteredFitToSize?: FitToSizeAggregate
}

/** Verdicts without a name are left out. */
export function getFitToSize(list: FitToSizeAggregate[]): FitToSizeVerdicts {
  const filteredFitToSize = list.filter(({ option_id }) => option_id)
  const most = Math.max(...filteredFitToSize.map(({ value }) => value))
  return { filteredFitToSize, maxReleventFilteredFitToSize: filteredFitToSize.find(({ value }) => value === most) }
}

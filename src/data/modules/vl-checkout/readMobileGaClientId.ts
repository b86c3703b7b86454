import { deviceStorage } from '@/core/deviceStorage'

/**
 * The phone app has no cookie for Google Analytics: its page keeps the id, or the tracker knows it, if it answers at
 * once. `report` is told what is missing.
 */
export function readMobileGaClientId(report: (error: string, hint: string) => void): string | null {
  const kept = deviceStorage.getItem('ga:clientId')
  if (kept) return kept
  if (!window.ga) report('GA - is not defined', 'GA - не определен')
  let id: string | null = null
  window.ga?.(tracker => {
    if (tracker) id = tracker.get('clientId') ?? null
    else report('GA tracker - is not defined', 'GA tracker - не определен')
  })
  return id
}

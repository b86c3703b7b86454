import type { LogEntry } from './sendLogRecord'

/**
 * Reports a failure or a notable event. Nobody waits for it, and it never fails; it works before the app has started.
 * Its code loads with the first report.
 */
export function logToElk(entry: LogEntry) {
  import('./sendLogRecord').then(({ sendLogRecord }) => sendLogRecord(entry)).catch(() => {})
}

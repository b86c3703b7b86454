/**
 * Joins reports of the same kind, which come in masses while the storefront hangs: the first one is written after a
 * second, with the number of all that came until then. Who reports gets the number so far.
 */
export function oncePerSecond<Report>(write: (report: Report, times: number) => void) {
  const times = new Map<string, number>()
  return (kind: string, report: Report) => {
    if (!times.has(kind)) setTimeout(flush, 1000)
    const soFar = (times.get(kind) ?? 0) + 1
    times.set(kind, soFar)
    return soFar

    function flush() {
      write(report, times.get(kind)!)
      times.delete(kind)
    }
  }
}

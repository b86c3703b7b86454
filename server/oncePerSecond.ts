/**
 * While the storefront hangs, every page tells the same. Of each kind of report the first goes out after a second, with
 * the number of all that came until then.
 */
export function oncePerSecond<Report>(write: (report: Report, times: number) => void) {
  const times = new Map<string, number>()
  return (kind: string, report: Report) => {
    if (!times.has(kind)) setTimeout(flush, 1000)
    times.set(kind, (times.get(kind) ?? 0) + 1)

    function flush() {
      write(report, times.get(kind)!)
      times.delete(kind)
    }
  }
}

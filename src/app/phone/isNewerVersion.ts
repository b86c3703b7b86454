/** Whether the offered version is newer, by major, minor and patch number. False if one of them isn't known. */
export function isNewerVersion(offered: string, installed: string) {
  if (!offered || !installed) return false
  const [numbers, others] = [offered, installed].map(version => version.split('.').map(Number))
  for (const index of [0, 1, 2]) {
    const [number = 0, other = 0] = [numbers![index], others![index]]
    if (number !== other) return number > other
  }
  return false
}

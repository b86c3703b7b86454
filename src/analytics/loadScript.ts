/** Adds a tracker's script to the page, once for each id. */
export function loadScript(src: string, id: string) {
  if (document.getElementById(id)) return Promise.resolve()
  const script = Object.assign(document.createElement('script'), { src, id, async: true })
  return new Promise<void>((resolve, reject) => {
    script.onload = () => resolve()
    script.onerror = () => reject(new Error(`${id} could not be loaded`))
    document.head.append(script)
  })
}

// The files become part of the build, so that the storefront runs from one file.
const files = import.meta.glob<string>('../videos/*-*', { query: '?inline', import: 'default', eager: true })
/** By file name. */
export const videos = new Map(
  Object.entries(files).map(([file, url]) => [
    file.replace(/^.*\//, ''),
    Buffer.from(url.slice(url.indexOf(',') + 1), 'base64'),
  ]),
)

/** The video of the product that a picture shows, if there is one. */
export const videoOf = (image: string) => {
  const name = image.split('/').slice(-2).join('-').replace('-front.svg', '.webm')
  return videos.has(name) ? `video/{{size}}/${name}` : undefined
}

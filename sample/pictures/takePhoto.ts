/**
 * A photo of what was drawn. It weighs what photos of clothes weigh, so that the shop's speed is judged fairly; banners
 * are large, and pressed harder.
 */
export async function takePhoto(
  drawing: string,
  width: number,
  height: number,
  format: 'webp' | 'jpeg',
  isBanner = false,
) {
  const { createCanvas, loadImage } = await import('@napi-rs/canvas')
  const canvas = createCanvas(width, height)
  canvas.getContext('2d').drawImage(await loadImage(Buffer.from(drawing)), 0, 0, width, height)
  return format === 'webp' ? canvas.encode('webp', isBanner ? 62 : 82) : canvas.encode('jpeg', 74)
}

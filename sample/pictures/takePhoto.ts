/**
 * Turns a drawing into a photo. Its file is as large as that of a real photo, so that the shop's speed is measured
 * fairly. Banners are large and compressed more.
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

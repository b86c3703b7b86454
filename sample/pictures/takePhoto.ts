/** A photo of what was drawn. It weighs what photos of clothes weigh, so that the shop's speed is judged fairly. */
export async function takePhoto(drawing: string, width: number, height: number, format: 'webp' | 'jpeg') {
  const { createCanvas, loadImage } = await import('@napi-rs/canvas')
  const canvas = createCanvas(width, height)
  canvas.getContext('2d').drawImage(await loadImage(Buffer.from(drawing)), 0, 0, width, height)
  return format === 'webp' ? canvas.encode('webp', 82) : canvas.encode('jpeg', 74)
}

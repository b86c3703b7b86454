/** Draws the app's icons in public/ from favicon.svg there: `npm run icons`. */
import { readFileSync, writeFileSync } from 'node:fs'
import { createCanvas, loadImage } from '@napi-rs/canvas'

const folder = new URL('../public/', import.meta.url)
const drawing = readFileSync(new URL('favicon.svg', folder), 'utf8')

async function draw(size) {
  const canvas = createCanvas(size, size)
  const sized = drawing.replace('<svg', `<svg width="${size}" height="${size}"`)
  canvas.getContext('2d').drawImage(await loadImage(Buffer.from(sized)), 0, 0)
  return canvas.toBuffer('image/png')
}

writeFileSync(new URL('apple-touch-icon.png', folder), await draw(180))
for (const size of [192, 512]) writeFileSync(new URL(`app-icon-${size}.png`, folder), await draw(size))

// An .ico file with one picture: 22 bytes of header, then the PNG.
const picture = await draw(32)
const header = Buffer.alloc(22)
header.writeUInt16LE(1, 2)
header.writeUInt16LE(1, 4)
header.set([32, 32], 6)
header.writeUInt16LE(1, 10)
header.writeUInt16LE(32, 12)
header.writeUInt32LE(picture.length, 14)
header.writeUInt32LE(header.length, 18)
writeFileSync(new URL('favicon.ico', folder), Buffer.concat([header, picture]))

/**
 * Makes the icon font from the drawings in src/ui/icons/svg. Run `npm run icons` after a change, and commit the font. A
 * drawing is a square of 24 units. It consists of `path` and `circle` elements, each either filled or drawn as a line.
 * A new one also needs a line in codePoints.json.
 */
import { readFileSync, writeFileSync } from 'node:fs'
import { Path2D, StrokeCap, StrokeJoin } from '@napi-rs/canvas'
import opentype from 'opentype.js'
import subsetFont from 'subset-font'

const { Font, Glyph, Path } = opentype

const folder = new URL('../src/ui/icons/', import.meta.url)
const codePoints = JSON.parse(readFileSync(new URL('codePoints.json', folder), 'utf8'))
const scale = 40
const unitsPerEm = 24 * scale
const ascender = 21 * scale

const attributesOf = tag =>
  Object.fromEntries([...tag.matchAll(/([\w-]+)="([^"]*)"/g)].map(([, name, value]) => [name, value]))

/** Turns a drawing into filled outlines, also its lines: fonts can contain nothing else. */
function outline(svg) {
  const [root, ...shapes] = svg.match(/<(svg|path|circle)\s[^>]*>/g)
  const whole = new Path2D()
  for (const tag of shapes) {
    const shape = { ...attributesOf(root), ...attributesOf(tag) }
    const drawn = new Path2D(shape.d)
    if (shape.r) drawn.arc(shape.cx, shape.cy, shape.r, 0, 2 * Math.PI)
    const path = drawn.transform({ a: scale, b: 0, c: 0, d: -scale, e: 0, f: ascender })
    if (shape.fill !== 'none') whole.addPath(path)
    if (shape.stroke !== 'none') {
      const width = shape['stroke-width'] * scale
      whole.addPath(new Path2D(path).stroke({ width, cap: StrokeCap.Butt, join: StrokeJoin.Miter, miterLimit: 4 }))
    }
  }
  return whole.toSVGString()
}

const glyphs = Object.entries(codePoints).map(([name, code]) => {
  const svg = readFileSync(new URL(`svg/${name}.svg`, folder), 'utf8')
  const path = Path.fromSVG(outline(svg), { flipY: false, decimalPlaces: 0 })
  return new Glyph({ name, unicode: Number.parseInt(code, 16), advanceWidth: unitsPerEm, path })
})
const empty = new Glyph({ name: '.notdef', advanceWidth: unitsPerEm, path: new Path() })
const font = new Font({
  familyName: 'vl',
  styleName: 'Regular',
  unitsPerEm,
  ascender,
  descender: ascender - unitsPerEm,
  glyphs: [empty, ...glyphs],
})
const all = String.fromCodePoint(...glyphs.map(glyph => glyph.unicode))
const woff2 = await subsetFont(Buffer.from(font.toArrayBuffer()), all, { targetFormat: 'woff2' })
writeFileSync(new URL('vl.woff2', folder), woff2)
console.log(`${glyphs.length} icons: ${(woff2.length / 1024).toFixed(1)} KB`)

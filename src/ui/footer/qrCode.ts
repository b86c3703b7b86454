import { encode } from 'uqr'

/** A text as a QR code: the path of its dark squares, in a drawing of `size` units with the quiet edge around. */
export function qrCode(text: string) {
  const { data, size } = encode(text, { border: 4 })
  const path = data.flatMap((row, y) => row.map((isDark, x) => (isDark ? `M${x} ${y}h1v1h-1z` : ''))).join('')
  return { size, path }
}

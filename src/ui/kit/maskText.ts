/** Puts a text into a pattern, as far as it reaches: each "#" takes a digit, anything else stands as it is. */
export function maskText(mask: string, text: string) {
  let masked = ''
  for (let at = 0; at < text.length && masked.length < mask.length; ) {
    const place = mask[masked.length]
    const isDigit = place === '#'
    if (!isDigit || /\d/.test(text[at])) masked += isDigit ? text[at] : place
    // What stands between the digits needn't be typed.
    if (isDigit || text[at] === place) at++
  }
  return masked
}

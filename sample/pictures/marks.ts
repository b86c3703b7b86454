/** Small pictures with words: labels on products, names of brands. */
const words = (text: string, width: number, height: number, style: string) =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${width} ${height}">${style}` +
  `${text.replaceAll('&', '&amp;')}</text></svg>`

export const drawLabel = (text: string) => {
  const width = Math.round(text.length * 8.2 + 16)
  return words(
    text,
    width,
    29,
    `<rect width="${width}" height="29" fill="#fff" fill-opacity=".92"/>` +
      `<text x="${width / 2}" y="19" text-anchor="middle" font-family="Roboto,Arial,sans-serif" font-size="15" fill="#1d1b1a">`,
  )
}

export const drawBrand = (name: string) =>
  words(
    name.toUpperCase(),
    240,
    120,
    '<rect width="240" height="120" fill="#fff"/>' +
      `<text x="120" y="67" text-anchor="middle" textLength="${Math.min(200, name.length * 15)}" font-family="Didot,Georgia,serif" font-size="20" fill="#1d1b1a">`,
  )

/** Draws the badges of the app stores in public/assets/icons/install: `npm run icons`. */
import { writeFileSync } from 'node:fs'
import { createCanvas, GlobalFonts, Path2D } from '@napi-rs/canvas'

const folder = new URL('../public/assets/icons/install/', import.meta.url)
const fonts = new URL('../node_modules/@expo-google-fonts/roboto/', import.meta.url)
GlobalFonts.registerFromPath(new URL('400Regular/Roboto_400Regular.ttf', fonts).pathname, 'Regular')
GlobalFonts.registerFromPath(new URL('500Medium/Roboto_500Medium.ttf', fonts).pathname, 'Medium')

/** A phone with an arrow that leads into it, in a drawing of 150 by 46. */
const sign =
  'M15 9h12a2 2 0 0 1 2 2v24a2 2 0 0 1-2 2H15a2 2 0 0 1-2-2V11a2 2 0 0 1 2-2ZM21 15v13M16.5 23.5 21 28l4.5-4.5'
const box = 'M6 0h138a6 6 0 0 1 6 6v34a6 6 0 0 1-6 6H6a6 6 0 0 1-6-6V6a6 6 0 0 1 6-6Z'

function drawBadge(store) {
  const canvas = createCanvas(300, 92)
  const context = canvas.getContext('2d')
  context.scale(2, 2)
  context.fill(new Path2D(box))
  context.strokeStyle = context.fillStyle = '#fff'
  context.lineWidth = 1.5
  context.stroke(new Path2D(sign))
  context.font = '9px Regular'
  context.fillText('Приложение в', 38, 18)
  context.font = '17px Medium'
  context.fillText(store, 38, 34)
  return canvas.toBuffer('image/png')
}

writeFileSync(new URL('vl_appstore.png', folder), drawBadge('App Store'))
writeFileSync(new URL('vl_googleplay.png', folder), drawBadge('Google Play'))
// This file has to be an .svg. It contains a picture, so that the letters look the same everywhere.
const picture = drawBadge('AppGallery').toString('base64')
writeFileSync(
  new URL('appgalleryicon.svg', folder),
  `<svg xmlns="http://www.w3.org/2000/svg" width="150" height="46"><image width="150" height="46" href="data:image/png;base64,${picture}"/></svg>`,
)

/**
 * Makes the app's text fonts: Roboto with the letters of Russian and of Western names, one small file a weight.
 * Run `npm run fonts` after a change of the letters; the files are committed.
 */
import { readFileSync, writeFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import subsetFont from 'subset-font'

const range = (from, to) => String.fromCodePoint(...Array.from({ length: to - from + 1 }, (_, index) => from + index))
const letters = `${range(0x20, 0x7e)}${range(0xa0, 0xff)}${range(0x410, 0x44f)}Ёё–—‘’‚“”„…•‹›−№₽€™\u202f\u2009`

const { resolve } = createRequire(import.meta.url)
for (const [weight, name] of [
  [300, '300Light'],
  [400, '400Regular'],
  [500, '500Medium'],
]) {
  const font = readFileSync(resolve(`@expo-google-fonts/roboto/${name}/Roboto_${name}.ttf`))
  const small = await subsetFont(font, letters, { targetFormat: 'woff2', noLayoutClosure: true })
  writeFileSync(new URL(`../src/ui/styles/fonts/roboto-${weight}.woff2`, import.meta.url), small)
  console.log(`Roboto ${weight}: ${(small.length / 1024).toFixed(1)} KB`)
}

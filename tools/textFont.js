/**
 * Makes the app's text fonts from Roboto: a small file for each weight with the letters for Russian, and another one
 * with those of Western names (é, ü), which loads only when a text has one. Run `npm run fonts` after a change of the
 * letters, and commit the files.
 */
import { readFileSync, writeFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import subsetFont from 'subset-font'

const range = (from, to) => String.fromCodePoint(...Array.from({ length: to - from + 1 }, (_, index) => from + index))
const russian = `${range(0x20, 0x7e)}${range(0x410, 0x44f)}Ёё\u00a0§©«®°±·»×–—‘’‚“”„…•‹›−№₽€™\u202f\u2009`
/** `fonts.css` has the same list. */
const western = range(0xa1, 0xff).replace(/[§©«®°±·»×]/g, '')

const { resolve } = createRequire(import.meta.url)
for (const [weight, name] of [
  [300, '300Light'],
  [400, '400Regular'],
  [500, '500Medium'],
]) {
  const font = readFileSync(resolve(`@expo-google-fonts/roboto/${name}/Roboto_${name}.ttf`))
  for (const [part, letters] of Object.entries({ '': russian, '-western': western })) {
    const small = await subsetFont(font, letters, { targetFormat: 'woff2', noLayoutClosure: true, noHinting: true })
    writeFileSync(new URL(`../src/ui/styles/fonts/roboto-${weight}${part}.woff2`, import.meta.url), small)
    console.log(`Roboto ${weight}${part}: ${(small.length / 1024).toFixed(1)} KB`)
  }
}

/**
 * Makes the app's text fonts: Roboto with the letters of Russian, one small file a weight, and
 * those of Western names (é, ü) in another, which loads where one of them stands.
 * Run `npm run fonts` after a change of the letters; the files are committed.
 */
import { readFileSync, writeFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import subsetFont from 'subset-font'

const range = (from, to) => String.fromCodePoint(...Array.from({ length: to - from + 1 }, (_, index) => from + index))
const russian = `${range(0x20, 0x7e)}${range(0x410, 0x44f)}Ёё\u00a0§©«®°±·»×–—‘’‚“”„…•‹›−№₽€™\u202f\u2009`
/** `fonts.css` names them too. */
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

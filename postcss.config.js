import { readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import { utilityClasses } from './src/ui/styles/utilityClasses.js'

/** Styles, and the lines of drawings: "m12 4" is no margin. */
const withoutClasses = /<style[^]*?<\/style>|\bm\d+[ .-]+\d/g

/**
 * The words of the shop's source: a utility class that is among them is in use, so write its name whole, not
 * `'mt' + size`. The workbench has all of them in a stylesheet of its own.
 */
function usedWords() {
  const source = join(import.meta.dirname, 'src')
  const files = readdirSync(source, { recursive: true }).filter(file => /(?<!\.test|\.workbench)\.(vue|ts)$/.test(file))
  const read = file => readFileSync(join(source, file), 'utf8').replace(withoutClasses, '')
  return new Set(files.flatMap(file => read(file).split(/[^\w:-]+|:(?![\w-])/)))
}

/** Puts the utility classes in the place of `@utilities`: those in use (while developing all), or with `@utilities all` all. */
const utilities = {
  postcssPlugin: 'utilities',
  AtRule: {
    utilities(rule, { parse }) {
      const words = rule.params === 'all' || process.env.NODE_ENV === 'development' ? undefined : usedWords()
      const css = utilityClasses(words && (name => words.has(name)))
      rule.replaceWith(parse(css, { from: rule.source.input.file }).nodes)
    },
  },
}

export default { plugins: [utilities] }

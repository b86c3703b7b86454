import { readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import { utilityClasses } from './src/ui/styles/utilityClasses.js'

/** The words of the source: a utility class that is among them is in use, so write its name whole, not `'mt' + size`. */
function usedWords() {
  const source = join(import.meta.dirname, 'src')
  const files = readdirSync(source, { recursive: true }).filter(file => /\.(vue|ts)$/.test(file))
  return new Set(files.flatMap(file => readFileSync(join(source, file), 'utf8').split(/[^\w:-]+|:(?![\w-])/)))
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

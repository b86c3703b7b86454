type GrammaticalCase = 'genitive' | 'accusative' | 'prepositional'

/** Endings, and what replaces them in each case. The first that fits counts. */
const endings: [RegExp, genitive: string, accusative: string, prepositional: string][] = [
  [/([гкх])ий$/, '$1ого', '$1ий', '$1ом'],
  [/ий$/, 'его', 'ий', 'ем'],
  [/ый$/, 'ого', 'ый', 'ом'],
  [/([ыи])е$/, '$1х', '$1е', '$1х'],
  [/ая$/, 'ой', 'ую', 'ой'],
  [/ения$/, 'ений', 'ения', 'ениях'],
  [/ья$/, 'ьев', 'ья', 'ьях'],
  [/ия$/, 'ии', 'ию', 'ии'],
  [/([гкхжчшщ])а$/, '$1и', '$1у', '$1е'],
  [/а$/, 'ы', 'у', 'е'],
  [/я$/, 'и', 'ю', 'е'],
  [/ье$/, 'ья', 'ье', 'ье'],
  [/(славл|пол)ь$/, '$1я', '$1ь', '$1е'],
  [/ь$/, 'и', 'ь', 'и'],
  [/лец$/, 'льца', 'лец', 'льце'],
  [/ец$/, 'ца', 'ец', 'це'],
  [/([бвгджзклмнпрстфхцчшщ])$/, '$1а', '$1', '$1е'],
]
/** A name in the plural has an own form only for a place; its genitive follows no rule. */
const plural: [RegExp, string] = [/[ыи]$/, 'ах']
const unchanged = /^(Сочи|Тбилиси|Батуми)$/

function declineWord(word: string, form: GrammaticalCase) {
  if (unchanged.test(word)) return word
  if (form === 'prepositional' && plural[0].test(word)) return word.replace(...plural)
  const [ending, ...forms] = endings.find(([ending]) => ending.test(word)) ?? []
  return ending ? word.replace(ending, forms[['genitive', 'accusative', 'prepositional'].indexOf(form)]!) : word
}

/** A word or the name of a place in another case, by its ending. What follows no rule stays as it is. */
export const decline = (name: string, form: GrammaticalCase) =>
  name
    .split(' ')
    .map(word => {
      const [, before = '', main = word, behind = ''] = /^(.*?-)??([^-]+)(-на-.*)?$/.exec(word) ?? []
      return before + declineWord(main, form) + behind
    })
    .join(' ')

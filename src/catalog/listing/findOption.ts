import type { Attribute, AttributeOption } from '@/data/records/category'
import { SOURCE_CODE_ATTRIBUTE, WAREHOUSE_SOURCE_VALUE, warehouseOption } from './filterAttributes'

type OptionKey = 'value' | 'seo'
const indexes = new WeakMap<Attribute, Record<OptionKey, Map<string, AttributeOption>>>()

/** Definitions never change, so each is indexed once. Of options that share a word, the first is found. */
function indexOf(attribute: Attribute) {
  const held = indexes.get(attribute)
  if (held) return held
  const index = { value: new Map(), seo: new Map() }
  for (const option of attribute.options) {
    for (const key of ['value', 'seo'] as const) {
      const word = option[key] ?? ''
      if (word && !index[key].has(word)) index[key].set(word, option)
    }
  }
  indexes.set(attribute, index)
  return index
}

/** The option that a word stands for, by the first of these keys that has it. */
export function findOption(attribute: Attribute | undefined, word: string | number, ...keys: OptionKey[]) {
  if (attribute?.attribute_code === SOURCE_CODE_ATTRIBUTE && word === WAREHOUSE_SOURCE_VALUE) return warehouseOption
  for (const key of keys) {
    const option = attribute && indexOf(attribute)[key].get(String(word))
    if (option) return option
  }
}

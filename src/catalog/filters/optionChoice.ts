import { ownValue } from '@/core/ownValue'
import type { FilterChoice, FilterOption, OptionsEntry } from '@/data/records/category'

/** Attribute code -> option value -> 1. Addresses and the server write values as texts or numbers: keys are texts. */
export type OptionMapping = Record<string, Record<string, 1>>

export const toOptionMapping = (choice: FilterChoice): OptionMapping =>
  Object.fromEntries(
    Object.entries(choice).flatMap(([code, entry]) =>
      'value' in entry && entry.value.length ? [[code, Object.fromEntries(entry.value.map(value => [value, 1]))]] : [],
    ),
  )
export const hasOption = (mapping: OptionMapping, code: string, value: string | number) =>
  !!ownValue(ownValue(mapping, code) ?? {}, value)

/** Labels may repeat, so the one to remove is found by the place of its value. */
export function removeOption({ attribute_code, label, value }: OptionsEntry, removed: string): OptionsEntry {
  const isKept = (_: string, index: number) => value[index] !== removed
  return { attribute_code, label: label.filter(isKept), value: value.filter(isKept) }
}

/** One attribute's choice after a tick: the option joins it, or leaves it. */
export function toggleOption(choice: FilterChoice, code: string, { label, value }: FilterOption) {
  const entry = ownValue(choice, code)
  const chosen = entry && 'value' in entry ? entry : { attribute_code: code, label: [], value: [] }
  const rest = removeOption(chosen, value)
  const isAdded = rest.value.length === chosen.value.length
  const added = { ...chosen, label: [...chosen.label, label], value: [...chosen.value, value] }
  return { entry: isAdded ? added : rest, isAdded }
}

export function findOptions(options: FilterOption[], text: string) {
  const wanted = text.toLowerCase()
  return wanted ? options.filter(({ label }) => label.toLowerCase().includes(wanted)) : options
}

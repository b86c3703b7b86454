import type { ChosenOption, FilterChoice } from '../../records/category'

/** Every applied option by itself, as the chips over a listing show them. */
export const getChosenOptions = (choice: FilterChoice): ChosenOption[] =>
  Object.values(choice).flatMap((entry): ChosenOption[] => {
    const { attribute_code } = entry
    if (!('value' in entry)) {
      const { from, to } = entry
      return [{ attribute_code, label: `${from ?? ''}-${to ?? ''}`, from, to }]
    }
    return entry.value.map((value, index) => ({ attribute_code, label: entry.label[index] ?? '', value }))
  })

import type { FilterChoice } from '../../records/category'

/** A choice that can be edited without touching the one that it comes from. */
export const copyChoice = (choice: FilterChoice): FilterChoice =>
  Object.fromEntries(
    Object.entries(choice).map(([code, entry]) => [
      code,
      'value' in entry ? { ...entry, label: [...entry.label], value: [...entry.value] } : { ...entry },
    ]),
  )

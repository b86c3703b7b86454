import { areNames, required } from '@/ui/kit/formRules'
import type { RequisiteField } from './RequisiteField'

type Rules = [isMet: (text: string) => boolean, text: string][]

/** What the customer calls it, and whose it is. */
export const holderFields: RequisiteField<'detail_name' | 'firstname' | 'lastname' | 'midlename'>[] = [
  {
    key: 'detail_name',
    label: 'Наименование реквизита *',
    name: 'requisites-name',
    autocomplete: 'off',
  },
  { key: 'firstname', label: 'Имя *', name: 'first-name', autocomplete: 'given-name' },
  { key: 'lastname', label: 'Фамилия *', name: 'last-name', autocomplete: 'family-name' },
  { key: 'midlename', label: 'Отчество *', name: 'middle-name', autocomplete: 'additional-name' },
]

const nameRules = (missing: string, wrong: string): Rules => [
  [required, missing],
  [areNames, wrong],
]
export const holderRules = {
  detail_name: [[required, 'Введите наименование реквизита']] as Rules,
  firstname: nameRules('Введите имя', 'Неверно указано имя'),
  lastname: nameRules('Введите фамилию', 'Неверно указана фамилия'),
  midlename: [[required, 'Введите отчество']] as Rules, // who has none may write a dash,
}

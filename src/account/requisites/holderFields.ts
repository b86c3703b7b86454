import { required } from '@/ui/kit/formRules'
import type { RequisiteField } from './RequisiteField'

/** The name that the customer gives to the card or account, and its holder. */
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

const filled = (missing: string): [isMet: (text: string) => boolean, text: string][] => [[required, missing]]
/** Names have to be written as the bank has them. Without a patronymic, customers write a dash. */
export const holderRules = {
  detail_name: filled('Введите наименование реквизита'),
  firstname: filled('Введите имя'),
  lastname: filled('Введите фамилию'),
  midlename: filled('Введите отчество'),
}

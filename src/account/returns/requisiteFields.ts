/*
 * Describes the form for the bank data of a refund: its fields in three groups, and the rules that
 * their values have to meet. Fields and rules are joined by `key`, which has to be a key of
 * `RefundRequisite`, so a misspelt one doesn't compile.
 */
import type { RefundRequisite } from '@/data/records/return'
import { required } from '@/ui/kit/formRules'
import type { RequisiteField } from '../requisites/RequisiteField'

type Name = keyof RefundRequisite

/** Banks write their numbers in groups. The mask lets customers paste them with the blanks. */
const digits = (count: number) => '#'.repeat(count)

export const bankFields: RequisiteField<Name>[] = [
  {
    key: 'bik',
    label: 'БИК банка *',
    autocomplete: 'off',
    mask: digits(9),
    hint: '9 цифр',
    isSecret: true,
    focus: true,
    testId: 'BankForm-bankBik',
  },
  { key: 'bank_name', label: 'Наименование банка *', autocomplete: 'off', testId: 'BankForm-bankName' },
  {
    key: 'ks',
    label: 'Кор. счет *',
    autocomplete: 'off',
    mask: digits(20),
    hint: '20 цифр',
    isSecret: true,
    testId: 'BankForm-bankKs',
  },
  {
    key: 'rs',
    label: 'Счет получателя *',
    autocomplete: 'off',
    mask: digits(20),
    hint: '20 цифр',
    isSecret: true,
    testId: 'BankForm-rs',
  },
]
/**
 * The one field without an asterisk: it is optional and has no entry in `requisiteRules`.
 */
export const purposeFields: RequisiteField<Name>[] = [
  { key: 'purpose_of_payment', label: 'Назначение платежа', autocomplete: 'off' },
]
export const ownerFields: RequisiteField<Name>[] = [
  { key: 'lastname', label: 'Фамилия *', autocomplete: 'family-name', testId: 'BankForm-lastname' },
  { key: 'firstname', label: 'Имя *', autocomplete: 'given-name', testId: 'BankForm-firstname' },
  { key: 'middlename', label: 'Отчество *', autocomplete: 'additional-name', testId: 'BankForm-middlename' },
]

type Rule = [isMet: (text: string) => boolean, text: string]
const filled: Rule = [required, 'Field is required']
/**
 * Leaves an empty text to `filled`, so that only one of the two rules fails for it. Blanks around
 * the number are ignored, those inside are not: with a count of 9, " 044525225 " passes, while
 * "044 525 225" and "04452522" fail.
 */
const hasDigits = (count: number) => (text: string) =>
  !text.trim() || (/^\d+$/.test(text.trim()) && text.trim().length === count)
const account: Rule = [hasDigits(20), 'Длина счета должна состоять из 20 цифр']

/**
 * `filled` comes before the check of the length, as a missing number is a different mistake from a
 * short one.
 */
export const requisiteRules: { [Key in Name]?: Rule[] } = {
  bik: [filled, [hasDigits(9), 'Длина бик номера должна состоять из 9 цифр']],
  bank_name: [filled],
  ks: [filled, account],
  rs: [filled, account],
  lastname: [filled],
  firstname: [filled],
  middlename: [filled],
}

import { customerAttribute } from '@/data/customerAttribute'
import type { CustomerChanges } from '@/data/modules/user/changedCustomer'
import type { Customer } from '@/data/records/customer'
import { nameText } from '@/ui/kit/nameText'
import { genderList } from '../registration/registrationRequest'

/** Eleven digits, written as in the phone's field. */
const phoneText = (digits = '') => digits.replace(/^\d(\d{3})(\d{3})(\d\d)(\d\d)$/, '+7 ($1) $2-$3-$4')
const digitsOf = (phone: string) => phone.replace(/\D/g, '')

/** The part of the record that customers see and can change. */
export function profileValues(customer: Customer | null) {
  const attribute = (code: string) => customerAttribute(customer, code)
  return {
    firstname: customer?.firstname ?? '',
    lastname: customer?.lastname ?? '',
    email: customer?.email ?? '',
    /** "+7 (900) 123-45-67" */
    phone: phoneText(attribute('phone')),
    /** One of `genderList`. */
    chosenGender: genderList[customer?.gender ?? 0] ?? '',
    /** "YYYY-MM-DD", or empty. */
    dob: customer?.dob ?? '',
    isSendCheckToEmail: attribute('electronic_checks_allowed') === '1',
    termsNewsletterEmailConditions: attribute('not_use_email') === '0',
    termsNewsletterSmsConditions: attribute('not_use_sms') === '0',
  }
}
export type ProfileValues = ReturnType<typeof profileValues>

export const isOtherPhone = (phone: string, saved: string) => digitsOf(phone) !== digitsOf(saved)

/** The values that have to be saved: only those that the customer has changed. */
export function profileChanges(values: ProfileValues, saved: ProfileValues): CustomerChanges {
  const changes: CustomerChanges = {}
  const isChanged = (name: keyof ProfileValues) => values[name] !== saved[name]
  if (isChanged('firstname')) changes.firstname = nameText(values.firstname)
  if (isChanged('lastname')) changes.lastname = nameText(values.lastname)
  if (isChanged('email')) changes.email = values.email
  if (isChanged('chosenGender')) changes.gender = genderList.indexOf(values.chosenGender)
  if (isChanged('dob')) changes.dob = values.dob

  const attributes: Record<string, string | false> = {
    phone: isOtherPhone(values.phone, saved.phone) && digitsOf(values.phone),
    electronic_checks_allowed: isChanged('isSendCheckToEmail') && (values.isSendCheckToEmail ? '1' : '0'),
    not_use_email: isChanged('termsNewsletterEmailConditions') && (values.termsNewsletterEmailConditions ? '0' : '1'),
    not_use_sms: isChanged('termsNewsletterSmsConditions') && (values.termsNewsletterSmsConditions ? '0' : '1'),
  }
  const changed = Object.entries(attributes).filter((entry): entry is [string, string] => entry[1] !== false)
  if (changed.length) changes.custom_attributes = changed.map(([attribute_code, value]) => ({ attribute_code, value }))
  return changes
}

/*
 * Turns a customer's record into the flat values of the profile form, and turns changed values
 * back into what the storefront saves. `profileValues` reads plain fields and custom attributes,
 * and `changeOf` holds the opposite step for each value. `profileChanges` compares two sets of
 * values and merges the steps of those that differ, so equal sets give an empty object.
 */
import { customerAttribute } from '@/data/customerAttribute'
import type { CustomerChanges } from '@/data/modules/user/changedCustomer'
import type { Customer } from '@/data/records/customer'
import { nameText } from '@/ui/kit/nameText'
import { genderList } from '../registration/registrationRequest'

/** Eleven digits, written as in the phone's field. */
const phoneText = (digits = '') => digits.replace(/^\d(\d{3})(\d{3})(\d\d)(\d\d)$/, '+7 ($1) $2-$3-$4')
/**
 * "+7 (900) 123-45-67" becomes "79001234567".
 */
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

/**
 * Digits are compared, so the same number in another notation is no change.
 */
export const isOtherPhone = (phone: string, saved: string) => digitsOf(phone) !== digitsOf(saved)

const attribute = (attribute_code: string, value: string) => ({ custom_attributes: [{ attribute_code, value }] })
/** What is saved of each value. */
const changeOf: { [Name in keyof ProfileValues]: (value: ProfileValues[Name]) => CustomerChanges } = {
  firstname: name => ({ firstname: nameText(name) }),
  lastname: name => ({ lastname: nameText(name) }),
  email: email => ({ email }),
  phone: phone => attribute('phone', digitsOf(phone)),
  chosenGender: gender => ({ gender: genderList.indexOf(gender) }),
  dob: dob => ({ dob }),
  isSendCheckToEmail: isWanted => attribute('electronic_checks_allowed', isWanted ? '1' : '0'),
  // The attribute states a refusal, so agreeing is saved as '0'. When read, anything but '0'
  // counts as not agreed.
  termsNewsletterEmailConditions: agrees => attribute('not_use_email', agrees ? '0' : '1'),
  termsNewsletterSmsConditions: agrees => attribute('not_use_sms', agrees ? '0' : '1'),
}

/** Only what the customer has changed. */
export function profileChanges(values: ProfileValues, saved: ProfileValues): CustomerChanges {
  const isChanged = (name: keyof ProfileValues) =>
    name === 'phone' ? isOtherPhone(values.phone, saved.phone) : values[name] !== saved[name]
  const change = <Name extends keyof ProfileValues>(name: Name) => changeOf[name](values[name])

  const changes = (Object.keys(changeOf) as (keyof ProfileValues)[]).filter(isChanged).map(name => change(name))
  // Each changed attribute comes with a list of its own, and `Object.assign` would keep just the
  // last list. A new phone and a new SMS consent give two lists of one, joined here into one of
  // two.
  const custom_attributes = changes.flatMap(({ custom_attributes = [] }) => custom_attributes)
  // Without attributes the last argument is 0, which `Object.assign` ignores, so no empty list is
  // sent.
  return Object.assign({}, ...changes, custom_attributes.length && { custom_attributes })
}

import type { RegistrationForm } from '@/data/modules/user/user.signIn'
import { nameText } from '@/ui/kit/nameText'

/** The form's first values. */
export const emptyRegistration = () => ({
  name: '',
  surname: '',
  /** One of `genderList`. */
  chosenGender: '',
  /** "YYYY-MM-DD", or empty. */
  dob: '',
  email: '',
  phone: '',
  sendCheckToEmail: false,
  termsConditions: false,
  termsNewsletterConditions: false,
  termsNewsletterEmailConditions: false,
  termsNewsletterSmsConditions: false,
})
export type RegistrationValues = ReturnType<typeof emptyRegistration>

/** The storefront names genders by their place in this list. */
export const genderList = ['', 'Male', 'Female']

const yes = (isTrue: boolean) => (isTrue ? '1' : '0')
/** What the storefront gets is written as the form showed it. */
const personOf = ({ name, surname, chosenGender, dob }: RegistrationValues) => ({
  firstname: nameText(name),
  lastname: nameText(surname),
  gender: genderList.indexOf(chosenGender),
  dob,
})

/** With `isShowUserCommunication`, customers agree to letters and messages separately, else to both at once. */
export function registrationRequest(
  values: RegistrationValues,
  token: string,
  isShowUserCommunication: boolean,
): RegistrationForm {
  const { phone, email, sendCheckToEmail, termsNewsletterEmailConditions, termsNewsletterSmsConditions } = values
  return {
    phone,
    customer: {
      ...personOf(values),
      email: email.toLowerCase(),
      extension_attributes: { confirm_phone_token: token },
      custom_attributes: {
        electronic_checks_allowed: yes(sendCheckToEmail),
        not_use_email: yes(isShowUserCommunication && !termsNewsletterEmailConditions),
        not_use_sms: yes(isShowUserCommunication && !termsNewsletterSmsConditions),
      },
    },
  }
}

/** Undefined without gender and birthday: the loyalty programme needs both. */
export function loyaltyRequest(values: RegistrationValues) {
  const { email, phone, dob, chosenGender } = values
  return chosenGender && dob.length === 10 ? { ...personOf(values), email, phone_number: phone } : undefined
}

import { computed, ref, shallowRef } from 'vue'
import { codePurposes } from '@/data/modules/user/codePurposes'
import { useStore } from '@/data/store'
import { useConfirmationCode } from '../useConfirmationCode'

/** Confirms a new phone number by a code that is sent to it. */
export function usePhoneChange(values: { phone: string; confirmationCode: string }) {
  const { state, dispatch } = useStore()
  const { tokenForConfirmationCode, generateConfirmationCode, ...request } = useConfirmationCode()
  const codePhone = ref('')
  /** The proof that the storefront gave for a right code, and the code's token. */
  const confirmed = shallowRef({ codeToken: '', proof: '' })

  /** A code was sent to the number that is in the field now. */
  const isCodeSent = computed(() => !!tokenForConfirmationCode.value && codePhone.value === values.phone)
  /** The customer has typed the right code for this number. */
  const isConfirmed = computed(
    () => isCodeSent.value && confirmed.value.codeToken === tokenForConfirmationCode.value && !!confirmed.value.proof,
  )

  async function sendCode() {
    const { phone } = values
    try {
      await generateConfirmationCode({ mGateTypeId: codePurposes.phoneChange, phone, from: 'changePhone' })
      codePhone.value = phone
      values.confirmationCode = ''
    } catch {
      // The customer has been told why.
    }
  }

  /** Gives the proof that the number is confirmed. If saving fails afterwards, no new code is needed. */
  async function confirmPhone() {
    if (isConfirmed.value) return confirmed.value.proof
    const token = tokenForConfirmationCode.value
    const confirmCode = Number(values.confirmationCode)
    const proof = await dispatch('user/confirmPhone', { token, confirmCode, customerToken: state.user.token })
    confirmed.value = { codeToken: token, proof }
    return proof
  }

  /** A proof can be used only once. */
  function forgetCode() {
    codePhone.value = ''
    values.confirmationCode = ''
  }

  return { ...request, isCodeSent, isConfirmed, sendCode, confirmPhone, forgetCode }
}

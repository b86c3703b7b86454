import { computed, ref, shallowRef } from 'vue'
import { codePurposes } from '@/data/modules/user/codePurposes'
import { useStore } from '@/data/store'
import { useConfirmationCode } from '../useConfirmationCode'

/** A new phone is the customer's once they have a code that was sent to it. */
export function usePhoneChange(values: { phone: string; confirmationCode: string }) {
  const { state, dispatch } = useStore()
  const { tokenForConfirmationCode, generateConfirmationCode, ...request } = useConfirmationCode()
  const codePhone = ref('')
  /** What the storefront gave for a code. */
  const confirmed = shallowRef({ codeToken: '', proof: '' })

  /** A code went to the phone that is typed now. */
  const isCodeSent = computed(() => !!tokenForConfirmationCode.value && codePhone.value === values.phone)
  /** The last code to this phone was right. */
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
      // The customer has read why.
    }
  }

  /** Gives what proves the phone to the storefront. A code is asked for once, however often the save fails after it. */
  async function confirmPhone() {
    if (isConfirmed.value) return confirmed.value.proof
    const token = tokenForConfirmationCode.value
    const confirmCode = Number(values.confirmationCode)
    const proof = await dispatch('user/confirmPhone', { token, confirmCode, customerToken: state.user.token })
    confirmed.value = { codeToken: token, proof }
    return proof
  }

  /** The proof was good for one change. */
  function forgetCode() {
    codePhone.value = ''
    values.confirmationCode = ''
  }

  return { ...request, isCodeSent, isConfirmed, sendCode, confirmPhone, forgetCode }
}

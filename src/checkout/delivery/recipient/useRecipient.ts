/*
 * Works out who receives the order and drives the form in which the buyer or the other person is
 * edited. Both sets of details lie in the shipping details of the checkout state, the other
 * person's under fields of their own; computed values read them, and saving dispatches them back.
 * Opening draws the form before its panel unfolds, and closing removes it after the panel has
 * folded up.
 */
import { computed, nextTick, ref } from 'vue'
import { sendGtmEvent } from '@/analytics/trackers'
import { checkoutOf } from '@/data/modules/vl-checkout/checkoutOf'
import { isOtherRecipientComplete } from '@/data/modules/vl-checkout/checkoutRules'
import { useStore } from '@/data/store'
import { useDevice } from '@/ui/useDevice'
import { setBuyer } from './setBuyer'

export interface UserInfo {
  firstname: string
  lastname: string
  telephone: string
}

/** Phone numbers of the account consist of digits only. */
const readablePhone = (phone: string) => phone.replace(/^\+?7(\d{3})(\d{3})(\d\d)(\d\d)$/, '+7 ($1) $2-$3-$4')

/** Who receives the order: another person whose name and phone are complete, else the buyer. */
export function useRecipient() {
  const store = useStore()
  const { state, dispatch } = store
  const { isDesktop } = useDevice()
  const checkout = computed(() => checkoutOf(state))

  const defaultDetails = computed<UserInfo>(() => {
    const { firstname, lastname, telephone } = checkout.value.shippingPersonalDetails
    return { firstname, lastname, telephone }
  })
  const anotherDetails = computed<UserInfo>(() => {
    const details = checkout.value.shippingPersonalDetails
    return {
      firstname: details.another_recipient_firstname ?? '',
      lastname: details.another_recipient_lastname ?? '',
      telephone: details.another_recipient_telephone ?? '',
    }
  })
  const isAnotherRecipient = computed(() => checkout.value.isAnotherRecipient)
  const isCorrectAnother = computed(() => isOtherRecipientComplete(checkout.value.shippingPersonalDetails))
  // While the other person's details are incomplete, the buyer is still named as the recipient.
  const finalDetails = computed(() =>
    isAnotherRecipient.value && isCorrectAnother.value ? anotherDetails.value : defaultDetails.value,
  )
  const setAnother = (isAnother: boolean) => dispatch('vl-checkout/setChosenAnotherRecipient', isAnother)

  /** The form's first values. */
  const updatingUserInfo = ref<UserInfo>(defaultDetails.value)
  /** Whether the form is drawn, and whether its panel is open. The form stays until the panel has folded up. */
  const showUpdateUserInfoPopup = ref(false)
  const showUpdateUserInfoPopupBlock = ref(false)

  async function updateUserInfoPopup(isOpen: boolean) {
    if (isOpen) {
      showUpdateUserInfoPopup.value = true
      // The form has to be in the page with its panel closed before the panel can open.
      await nextTick()
    }
    showUpdateUserInfoPopupBlock.value = isOpen
    if (isOpen) return
    if (isDesktop.value) await new Promise(resolve => setTimeout(resolve, 500))
    // The panel may have been opened again during the half second above; then the form must stay.
    if (!showUpdateUserInfoPopupBlock.value) showUpdateUserInfoPopup.value = false
  }

  // Opens the form if it is closed and closes it if it is open. Closing it while the other
  // person's details are incomplete makes the buyer the recipient again. A call from the switch
  // passes true, which leaves out the click event.
  async function triggerUserInfoPopup(isSwitch = false) {
    const isOpen = showUpdateUserInfoPopupBlock.value
    // The values are taken over only on opening, so a later change in the store doesn't overwrite
    // what is being typed.
    if (!isOpen) updatingUserInfo.value = isAnotherRecipient.value ? anotherDetails.value : defaultDetails.value
    else if (isAnotherRecipient.value && !isCorrectAnother.value) await setAnother(false)
    if (!isSwitch) sendGtmEvent({ event: 'checkoutBuyerClick', label: 'Получатель' })
    // Switching the recipient opens the form only if the other person's details are incomplete.
    const needsForm = !isSwitch || isOpen || (isAnotherRecipient.value && !isCorrectAnother.value)
    if (needsForm) await updateUserInfoPopup(!isOpen)
  }
  async function triggerIsAnother() {
    // Read before the dispatch, which changes the computed value. The dispatch in turn has to end
    // before the form is handled, because that step looks at the new recipient.
    const isAnother = !isAnotherRecipient.value
    sendGtmEvent({ event: 'checkoutBuyerClick', label: `${isAnother ? 'on' : 'off'} / Другой получатель` })
    await setAnother(isAnother)
    await triggerUserInfoPopup(true)
  }

  async function updateData({ emailAgreement, ...info }: UserInfo & { emailAgreement: boolean }) {
    if (isAnotherRecipient.value) {
      // The store gets the whole object, so the buyer's own fields are spread in and only the
      // other person's are replaced.
      await dispatch('vl-checkout/setShippingPersonalDetails', {
        ...checkout.value.shippingPersonalDetails,
        another_recipient_firstname: info.firstname,
        another_recipient_lastname: info.lastname,
        another_recipient_telephone: info.telephone,
      })
    } else await setBuyer(store, info)
    await dispatch('vl-checkout/setEmailAgreement', emailAgreement)
    await updateUserInfoPopup(false)
  }
  // Leaving the form without saving makes the buyer the recipient, even if the other person's
  // details were complete before.
  async function closePopup() {
    await setAnother(false)
    await updateUserInfoPopup(false)
  }

  return {
    recipientName: computed(() => {
      const { lastname, firstname, telephone } = finalDetails.value
      // 79000000002 becomes +7 (900) 000-00-02; a phone of another shape is shown as it is.
      return `${lastname} ${firstname}, ${readablePhone(telephone)}`
    }),
    isAnotherRecipient,
    updatingUserInfo,
    showUpdateUserInfoPopup,
    showUpdateUserInfoPopupBlock,
    triggerUserInfoPopup,
    triggerIsAnother,
    updateData,
    closePopup,
  }
}

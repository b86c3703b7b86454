import { computed, onBeforeUnmount, ref, watch } from 'vue'
import { sendGtmEvent } from '@/analytics/trackers'
import { failureText } from '@/core/failureText'
import { isEqual } from '@/core/isEqual'
import { notify } from '@/data/notify'
import type { CustomerAddress } from '@/data/records/customer'
import { useStore } from '@/data/store'
import { areNames, required } from '@/ui/kit/formRules'
import { phoneLength } from '@/ui/kit/phoneInputValue'
import { useForm } from '@/ui/kit/useForm'
import { useInterruptedWork } from '@/ui/useInterruptedWork'
import { type AddressForm, createAddressObject, transformDaData, validateAddress } from './addressRecord'

export interface AddressFormProps {
  /** In the checkout, the form doesn't ask for the recipient. */
  isCheckout?: boolean
  /** "create" shows only a button until the customer presses it. */
  mode?: 'create' | 'edit' | 'modal-add'
  /** The address to change; without one, the form adds an address. */
  address?: Partial<CustomerAddress> | null
}
export interface AddressFormEmits {
  /** Sends the address as the storefront has it now. */
  updated: [address: CustomerAddress]
  success: []
  /** Tells whether the address is being saved. */
  loader: [isLoading: boolean]
  /** Tells whether the customer is in the field. */
  'changed-form': [isChanging: boolean]
  'del-address': []
}
type Emit = <Name extends keyof AddressFormEmits>(name: Name, ...payload: AddressFormEmits[Name]) => void

/** For texts in which the storefront's search finds no address. */
const unknownAddress = 'Адрес введен некорректно. Измените и попробуйте снова'
const incompleteAddress = 'Требуется ввести полный адрес.'

/** What all forms for an address have in common. */
export function useAddressForm(props: AddressFormProps, emit: Emit) {
  const { state, dispatch } = useStore()
  const edited = computed(() => (props.address?.id ? (props.address as CustomerAddress) : undefined))
  const begin = () => transformDaData(state.user.current!, edited.value)

  /** In the checkout, the recipient's fields aren't shown, so they aren't checked. */
  const recipientRules = (rules: [(text: string) => boolean, string][]) => (props.isCheckout ? [] : rules)

  const { values, field, isBusy, refuse, reset, onSubmit } = useForm<AddressForm>({
    values: begin,
    oneMessage: true,
    rules: {
      fullName: recipientRules([
        [name => name.trim().includes(' '), 'Введите имя и фамилию'],
        [name => areNames(name) || name === begin().fullName, 'Неверно указано имя'],
      ]),
      deliveryAddress: [[required, 'Введите адрес']],
      phoneNumber: recipientRules([[phone => phone.length >= phoneLength, 'Введите номер телефона']]),
    },
  })
  watch(() => props.address, reset)

  const isShowAddButton = computed(() => !props.isCheckout && props.mode !== 'edit' && props.mode !== 'modal-add')
  const isOpen = ref(false)
  const begun = useInterruptedWork(`address ${edited.value?.id ?? 'new'}`, () =>
    isOpen.value || !isShowAddButton.value ? { ...values } : undefined,
  )()
  if (begun) {
    isOpen.value = true
    Object.assign(values, begun)
  }

  function refuseAddress(text: string) {
    refuse('deliveryAddress', text)
    const action = 'Оформление заказа / Доставка курьером'
    sendGtmEvent({ event: 'createAddressError', label: text, action })
  }
  /** The record to save, if the storefront finds the address and it is complete. */
  async function transformForm(form: AddressForm) {
    const found = await dispatch('geo/searchSimilarAddress', form.deliveryAddress).catch(() => null)
    if (!found) return refuseAddress('Не удалось проверить адрес. Попробуйте ещё раз')
    const [suggestion] = found
    if (!suggestion) return refuseAddress(unknownAddress)
    if (!validateAddress(suggestion.data)) return refuseAddress(incompleteAddress)
    return createAddressObject(form, suggestion, state.user.current!, edited.value)
  }

  async function saveAddress(form: AddressForm) {
    const id = edited.value?.id
    let isSaved = false
    if (!id || !isEqual(digitsOnly(form), digitsOnly(begin()))) {
      const record = await transformForm(form)
      if (!record) return
      await dispatch('user/userAddress', record)
      isSaved = true
    }
    const { addresses, default_shipping } = state.user.current!
    const saved = addresses.find(address => address.id === (id ?? default_shipping))
    if (saved) emit('updated', saved)
    isOpen.value = false
    if (!id) reset()
    if (isSaved) emit('success')
  }
  const save = onSubmit(async form => {
    emit('loader', true)
    try {
      await saveAddress({ ...form })
    } catch (failure) {
      notify('error', failureText(failure), 'Сохранение адреса доставки')
    } finally {
      emit('loader', false)
    }
  })

  // If the dialog closes during the saving, the form goes with it: the owner has to hear that the saving is over.
  onBeforeUnmount(() => isBusy.value && emit('loader', false))

  return { values, field, isBusy, isOpen, isShowAddButton, edited, save }
}

const digitsOnly = (form: AddressForm) => ({ ...form, phoneNumber: form.phoneNumber.replace(/\D/g, '') })

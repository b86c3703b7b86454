/*
 * Runs the profile form on top of the customer's record in the store. `saved` is the record as
 * form values; rules, change detection and refreshes all compare the typed values with it. A press
 * of `save` validates, confirms a new phone, sends the changed values, and then changes the
 * password if that was asked for. A failure ends the press, and what was saved before it no longer
 * differs from `saved`, so it isn't sent again.
 */
import { computed, ref, watch } from 'vue'
import { $bus } from '@/core/application'
import { failureText } from '@/core/failureText'
import { i18n } from '@/core/i18n'
import { notify } from '@/data/notify'
import { useStore } from '@/data/store'
import { isEmail, isName, isPastDay, minLength, required } from '@/ui/kit/formRules'
import { phoneLength } from '@/ui/kit/phoneInputValue'
import { useForm } from '@/ui/kit/useForm'
import { useInterruptedWork } from '@/ui/useInterruptedWork'
import { isOtherPhone, type ProfileValues, profileChanges, profileValues } from './profileValues'
import { usePhoneChange } from './usePhoneChange'

const noPasswords = { oldPassword: '', newPassword: '', repeatPassword: '' }
const tell = (type: 'success' | 'error', message: string, event: string) =>
  notify(type, message, `ЛК :: Страница профиля :: ${event}`)

/**
 * The profile's form: the customer's record, a new phone number with its code, and a new password. One press saves all
 * changes. If a part fails, the next press repeats only that.
 */
export function useProfile() {
  const { state, dispatch } = useStore()
  const saved = computed(() => profileValues(state.user.current))
  const changesPassword = ref(false)
  // Nothing here sets this. The user of the form does, and while it is true during a password
  // change, the form counts as invalid.
  const isPasswordWrong = ref(false)

  /** Values that the customer hasn't changed aren't checked. */
  const ifChanged =
    <Name extends keyof ProfileValues>(name: Name, isMet: (value: ProfileValues[Name]) => unknown) =>
    (value: ProfileValues[Name]) =>
      value === saved.value[name] || isMet(value)

  const form = useForm({
    values: () => ({ ...saved.value, ...noPasswords, confirmationCode: '' }),
    rules: {
      firstname: [
        [ifChanged('firstname', required), 'Field is required', 'at once'],
        [ifChanged('firstname', minLength(2)), 'Имя должно содержать минимум 2 символа.', 'at once'],
        [ifChanged('firstname', isName), 'Неверно указано имя', 'at once'],
      ],
      lastname: [
        [ifChanged('lastname', required), 'Field is required', 'at once'],
        [ifChanged('lastname', minLength(2)), 'Фамилия должна содержать минимум 2 символа.', 'at once'],
        [ifChanged('lastname', isName), 'Неверно указана фамилия', 'at once'],
      ],
      email: [
        [ifChanged('email', required), 'Field is required'],
        [ifChanged('email', isEmail), 'Пожалуйста, укажите валидный электронный адрес.'],
      ],
      phone: [
        [ifChanged('phone', required), 'Field is required'],
        [ifChanged('phone', minLength(phoneLength)), 'Недостаточно символов'],
      ],
      confirmationCode: [
        [code => !needsCode.value || required(code), 'Field is required.'],
        [code => !needsCode.value || minLength(4)(code)],
      ],
      dob: [[ifChanged('dob', isPastDay), 'Выберите корректный день']],
      newPassword: [[() => !changesPassword.value || !isPasswordWrong.value]],
    },
  })
  const { values, onSubmit } = form
  // Passwords and the code are blanked in what is handed over, so they aren't part of the work
  // that is taken up later.
  const takeUp = useInterruptedWork('profile', () => ({ ...values, ...noPasswords, confirmationCode: '' }))
  Object.assign(values, takeUp())
  const phoneChange = usePhoneChange(values)
  /** A complete number that differs from the saved one. */
  const isNewPhone = computed(
    (): boolean => values.phone.length >= phoneLength && isOtherPhone(values.phone, saved.value.phone),
  )
  // The code's rules above read this when they run, so they must not run before this point. Once
  // the number is confirmed, the code is no longer checked, and a repeated save passes without it.
  const needsCode = computed((): boolean => isNewPhone.value && !phoneChange.isConfirmed.value)

  /** The record may load again at any time. Fields that still have the value from `before` then get the new one. */
  function follow(before: ProfileValues) {
    // If `before` and the field both say 'Анна' and the record now says 'Ольга', the field becomes
    // 'Ольга'. A field with 'Инна' differs from `before` and stays.
    const unchanged = Object.entries(saved.value).filter(([name]) => {
      const field = name as keyof ProfileValues
      return values[field] === before[field]
    })
    Object.assign(values, Object.fromEntries(unchanged))
  }
  watch(saved, (_, before) => follow(before))

  /** Gives true if the record is saved. */
  async function saveRecord() {
    // A copy, because the customer may go on typing during the requests below.
    const sent = { ...values }
    const changes = profileChanges(sent, saved.value)
    // Noted now: after the update the saved phone equals the typed one, and `isNewPhone` turns
    // false.
    const hasNewPhone = isNewPhone.value
    if (hasNewPhone) {
      try {
        // The proof has to be there before the record is sent. If the code is refused, nothing of
        // the record is saved.
        changes.extension_attributes = { confirm_phone_token: await phoneChange.confirmPhone() }
      } catch (failure) {
        tell('error', failureText(failure), 'Ошибка обновления телефона')
        return false
      }
    }
    try {
      await dispatch('user/updateUserData', changes)
    } catch (failure) {
      tell('error', failureText(failure), 'Ошибка обновления данных пользователя')
      return false
    }
    // The watcher leaves edited fields alone, so a typed 'инна ' would stay although 'Инна' was
    // saved. Measured against what was sent, the field takes the saved form, while text typed
    // since then stays.
    follow(sent)
    if (hasNewPhone) {
      // Done after a successful save only. After a failure the proof must remain, so that the next
      // press needs no new code.
      phoneChange.forgetCode()
      tell('success', 'Телефон успешно изменен', 'Успешное обновление телефона')
    }
    return true
  }

  async function savePassword() {
    const { oldPassword: currentPassword, newPassword } = values
    try {
      await dispatch('user/changePassword', { currentPassword, newPassword })
    } catch (failure) {
      tell('error', failureText(failure), 'Ошибка смены пароля')
      return false
    }
    $bus.$emit('password-accepted', { username: values.phone, password: newPassword })
    // Reached on success only. After a failure the password's fields and this flag stay, and the
    // next press tries again.
    changesPassword.value = false
    Object.assign(values, noPasswords)
    return true
  }

  const isRecordChanged = () => Object.keys(profileChanges(values, saved.value)).length > 0

  /** `onInvalid` shows what is missing in the password's fields, which have a form of their own. */
  const save = (onInvalid: () => void) =>
    onSubmit(
      async () => {
        // Decided before anything is saved, since saving makes the record unchanged. A press with
        // no changes at all gives false, so it still goes through `saveRecord`.
        const isOnlyPassword = changesPassword.value && !isRecordChanged()
        const tellSuccess = (message: string) => tell('success', message, 'Успешное обновление данных пользователя')
        if (!isOnlyPassword) {
          // A record that fails leaves the password untouched for the next press.
          if (!(await saveRecord())) return
          // Said before the password is saved: a success closes earlier errors, so it would close that one, too.
          tellSuccess('Данные пользователя успешно обновлены')
        }
        // The password gets its own success message only if nothing else was saved. Otherwise the
        // message above has already been given.
        if (changesPassword.value && (await savePassword()) && isOnlyPassword) tellSuccess('Пароль был успешно изменен')
      },
      () => {
        onInvalid()
        tell('error', i18n.t('Please fix the validation errors'), 'Ошибка валидации формы профиля')
      },
    )

  return { ...form, changesPassword, isPasswordWrong, isNewPhone, phoneChange, save }
}

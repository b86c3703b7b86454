/*
 * Holds the rules for a new password of at least eight characters and its repetition; an empty
 * repetition passes the equality check, so it gets the "required" message alone.
 */
import { minLength, required } from '@/ui/kit/formRules'
import type { FormOptions } from '@/ui/kit/useForm'

interface NewPassword {
  newPassword: string
  repeatPassword: string
}

/** A new password has to be long enough, and typed twice. */
export const newPasswordRules: FormOptions<NewPassword>['rules'] = {
  newPassword: [
    [required, 'Field is required.'],
    [minLength(8), 'Пароль должен содержать минимум 8 символов.', 'at once'],
  ],
  repeatPassword: [
    [required, 'Field is required'],
    [(text, { newPassword }) => !text || text === newPassword, 'Пароли должны быть идентичными.', 'at once'],
  ],
}

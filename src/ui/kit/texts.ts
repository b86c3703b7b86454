/*
 * Registers the Russian texts that the form controls share; importing the module is enough, as
 * useForm does, and i18n then finds each text by its key.
 */
import { addTexts } from '@/core/i18n'

addTexts({
  'ru-RU': {
    Clear: 'Очистить',
    'Show password': 'Показать пароль',
    entered_characters: '',
    'Verification code not entered': 'Код подтверждения не введён',
    Repeat: 'Повторить',
    // What most forms say.
    'Field is not filled.': 'Поле не заполнено',
    'Field is filled incorrectly.': 'Поле заполнено не корректно.',
    'Field is required': 'Обязательное поле',
    'Field is required.': 'Обязательное поле.',
    'Please fix the validation errors': 'Пожалуйста исправьте валидационные ошибки',
  },
})

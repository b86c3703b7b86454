import { addTexts } from '@/core/i18n'

/** Texts that several forms of the checkout share. */
addTexts({
  'ru-RU': {
    'Wrong lastname': 'Неверно указана фамилия',
    'Wrong name': 'Неверно указано имя',
    'Name must have at least 2 letters.': 'Имя должно содержать минимум 2 символа.',
    'Please check the correctness of the entered phone number':
      'Пожалуйста проверьте корректность введённого телефонного номера',
  },
})

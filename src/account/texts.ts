import { addTexts } from '@/core/i18n'

/** Texts that several forms of the account share. */
addTexts({
  'ru-RU': {
    'Field is not email.': 'Введите e-mail адрес.',
    'Get code': 'Получить код',
    'Log in': 'Войти',
    Registration: 'Регистрация',
    'Restore the password': 'Восстановление пароля',
    'Password must have at least 8 letters.': 'Пароль должен содержать минимум 8 символов.',
    'You are logged in!': 'Вы авторизовались!',
  },
})

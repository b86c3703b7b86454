/*
 * Registers the Russian texts of the search under their keys. `useSearchPage` looks up
 * `error_when_send_search_request` when the navigation to the results is rejected.
 */
import { addTexts } from '@/core/i18n'

addTexts({
  'ru-RU': {
    'I search...': 'Я ищу...',
    'Search query must have at least 3 letters.': 'Поисковый запрос должен содержать как минимум 3 символа.',
    'Click on': 'Нажмите',
    'for searching or': 'для поиска или',
    'for closing': 'для закрытия',
    'Search history': 'История поиска',
    'Search by category': 'Поиск по категории',
    'Search by all categories': 'Поиск по всем категориям',
    error_when_send_search_request: 'Ошибка при отправке поискового запроса',
  },
})

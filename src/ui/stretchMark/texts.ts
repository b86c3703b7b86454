/*
 * Adds the Russian plural forms: 1 день, 2 дня, 5 дней.
 */
import { addTexts } from '@/core/i18n'

addTexts({ 'ru-RU': { day: '{count} день | {count} дня | {count} дней' } })

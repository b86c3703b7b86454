/*
 * Registers the Russian plural forms for counted colours: 1 цвет, 2 цвета, 5 цветов.
 */
import { addTexts } from '@/core/i18n'

addTexts({ 'ru-RU': { color: '{count} цвет | {count} цвета | {count} цветов' } })

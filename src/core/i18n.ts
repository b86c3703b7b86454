import { type App, reactive } from 'vue'
import { texts } from './texts'

type Values = Record<string, string | number>
type Locale = 'ru-RU' | 'en-US'
/** An English text is needed only where it differs from its key. */
export type Texts = Partial<Record<Locale, Record<string, string>>>

// Without a prototype: a key such as "constructor" is a text like any other.
const messages: Record<Locale, Record<string, string>> = { 'ru-RU': Object.create(null), 'en-US': Object.create(null) }

/** A folder's `texts.ts` calls this, and its components import that file: so texts load with the screens that say them. */
export function addTexts(added: Texts) {
  for (const locale in added) {
    if (import.meta.env.DEV) refuseOtherTexts(messages[locale as Locale], added[locale as Locale]!)
    Object.assign(messages[locale as Locale], added[locale as Locale])
  }
}
/** All screens share the keys: of two texts under one key, the one that loads last would win. */
function refuseOtherTexts(held: Record<string, string>, added: Record<string, string>) {
  for (const key in added) {
    if (key in held && held[key] !== added[key]) throw new Error(`The text "${key}" already says "${held[key]}"`)
  }
}
addTexts(texts)

const plurals = new Intl.PluralRules('ru')
const pluralForms = ['one', 'few', 'many']

const find = (key: string) => messages[i18n.locale][key] ?? messages['en-US'][key] ?? key
const fill = (text: string, values: Values) =>
  text.replace(/\{(\w+)\}/g, (placeholder, name: string) => String(values[name] ?? placeholder))

export const i18n = reactive({
  locale: 'ru-RU' as Locale,

  t: (key: string, values: Values = {}): string => fill(find(key), values),

  /** The form of a text that suits the count: "1 товар", "2 товара". Of four forms, the first is for none. */
  tc(key: string, count: number, values?: Values): string {
    const forms = find(key).split(' | ')
    const counted = forms.slice(-pluralForms.length)[pluralForms.indexOf(plurals.select(count))]
    const form = forms.length === 4 && count === 0 ? forms[0] : counted
    return fill(form ?? forms.at(-1)!, { count, ...values })
  },

  setActiveLocale(locale: Locale): Locale {
    i18n.locale = locale
    return locale
  },

  /** Resolves to the locale, or to "" when the app has no texts in it. */
  async activateLocale(locale: string) {
    return locale in messages ? i18n.setActiveLocale(locale as Locale) : ''
  },

  install(app: App) {
    Object.assign(app.config.globalProperties, { $t: i18n.t, $tc: i18n.tc })
  },
})

declare module 'vue' {
  interface ComponentCustomProperties {
    $t: typeof i18n.t
    $tc: typeof i18n.tc
  }
}

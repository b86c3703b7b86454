import type { City } from '@/core/City'
import { decline } from './decline'

interface TemplateData {
  template: string
  /** The page's heading. */
  h1?: string
  /** What the listing is filtered by. */
  filters?: string
  city?: City | null
  typeName?: string
  gender?: 'm' | 'f' | ''
  phone?: string
}

const genders = {
  m: ['для мужчин', 'мужская', 'мужские', 'мужских'],
  f: ['для женщин', 'женская', 'женские', 'женских'],
}
function titleIn(
  { title, case_word, city_client_private }: City,
  form: 'prepositional' | 'accusative' = 'prepositional',
) {
  if (case_word && !city_client_private && form === 'prepositional') return case_word
  return `в ${city_client_private || decline(title, form)}`
}

/** "в Казани"; nothing for the cities that go without saying. */
const getCityTitleIn = (city?: City | null, excluded = ['Москва']) =>
  city && !excluded.includes(city.title) ? titleIn(city) : ''

function cityTexts(city: City) {
  const in_ = city.case_word || titleIn(city)
  const isMoscow = city.title === 'Москва'
  return {
    CITY: in_,
    CITY_MAIN: city.title,
    CITY_WITHOUT_MOSCOW: isMoscow ? '' : in_,
    CITY_WITHOUT_MOSCOW_TITLE: getCityTitleIn(city),
    CITY_TITLE: titleIn(city),
    CITY_TITLE_IN: titleIn(city, 'accusative'),
  }
}

/** One of several words that say the same: always the same one in the same text, so that pages don't change by chance. */
function choose(alternatives: string[], text: string) {
  let sum = 0
  for (const sign of text) sum = (sum * 31 + sign.codePointAt(0)!) % 1_000_003
  return alternatives[sum % alternatives.length]!
}

/** A text for search engines: "{H1} {купить|заказать}{CITY}" for this page and city. */
export function fillSeoTemplate({ template, h1 = '', filters, city, typeName = '', gender, phone }: TemplateData) {
  const [who, one, many, which] = (gender && genders[gender]) || []
  const genitive = (text: string) => decline(text.split(' ')[0]!, 'genitive')
  const texts: Record<string, string | undefined> = {
    ...(city && cityTexts(city)),
    FILTERS: filters,
    GENDER_FOR: who,
    GENDER_ONE: one,
    GENDER_MANY: many,
    GENDER_WHICH: which,
    PHONE: phone,
  }
  return (
    template
      .replace(/\{([^/{}]+\|[^{}]*)\}/g, (group, words: string) => choose(words.split('|'), h1 + group))
      .replaceAll('{H1}', () => h1)
      .replaceAll('{H1_GENITIVE}', () => genitive(h1))
      .replaceAll('{TYPE_NAME_GEN}', () => genitive(typeName))
      // Names in capitals only: descriptions may hold styles, and these have braces too.
      .replace(/\{([A-Z\d_]+)\}/g, (_, name: string) =>
        Object.hasOwn(texts, name) && texts[name] ? ` ${texts[name]}` : '',
      )
      .replace(/\s+/g, ' ')
      .trim()
  )
}

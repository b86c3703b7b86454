/*
 * Builds the heading, page title and description of a listing from the category, chosen filters,
 * city and page number. The constructor reads these from the store; the two public members then
 * pick a template and send it through `templateDataEnrichment`, which fills the placeholders.
 * Filter texts come from the category's own `meta_template` if that yields words, otherwise from
 * attribute labels. Both public members check that there is a category, because the private ones
 * rely on it.
 */
import { ownValue } from '@/core/ownValue'
import { safeJsonParse } from '@/core/safeJsonParse'
import type { FilterEntry, OptionsEntry, PriceEntry } from '../records/category'
import type { Store } from '../store'
import { vlr_seo } from './vlr_seo'

type TextKind = 'h1' | 'title' | 'description'
/** By kind of text: one-key records with a filter's code and the words around its value. */
type MetaTemplate = Partial<Record<TextKind, Record<string, string>[]>>

const CATEGORY_META_TEMPLATES = {
  h1: '{H1}{FILTERS}',
  metaTitle: '{H1}{FILTERS} - купить{CITY_TITLE}, цены и доставка в интернет-магазине Вельмора',
  metaDescription:
    '{H1}{FILTERS} - купить по низким ценам{CITY_TITLE}, большой каталог товаров в интернет-магазине Velmora. Гарантия и доставка товара.',
}
/**
 * Left out of the fallback text only: a category's own template can still mention the price, which
 * has its own wording.
 */
const META_EXCLUDED_FILTERS = ['price', 'available_channels', 'source_code', 'reviewed']

/** Heading, title and description of a category's or brand's listing, as the store holds it now. */
export class CategoryMetaInfoGenerator {
  private category
  private chosen
  private attributes
  private defaultFilters
  private city
  private pageNumber
  private metaTemplate

  /**
   * The page number is worked out once, from an index that counts from 0, so after a change of
   * page a new generator is needed.
   */
  constructor({ store: { state, getters } }: { store: Store }) {
    this.category = getters['category/getCurrentCategory']
    this.chosen = getters['category/getChosenFilters']
    this.attributes = getters['attribute/attributeListByCode']
    this.defaultFilters = state.config.products.defaultFilters
    this.city = getters['geo/getCurrentCityCaseWord']
    this.pageNumber = getters['category/getCurrentPageIndex'] + 1
    this.metaTemplate = safeJsonParse<MetaTemplate>(this.category?.meta_template || null)
  }

  get categoryPageTitle() {
    return this.category ? this.templateDataEnrichment(CATEGORY_META_TEMPLATES.h1, 'h1', this.pageNumber) : ''
  }

  /**
   * The category's own texts count only with the flag set, both filled in and no filter chosen;
   * otherwise both come from the general templates. The description gets no page number, so page 2
   * shows only in title and heading.
   */
  generateMetaInfo() {
    if (!this.category) return { metaTitle: '', metaDescription: '' }
    const { use_seo_meta_data, page_title, meta_description } = this.category
    const hasOwn = use_seo_meta_data === '1' && page_title && meta_description && !Object.keys(this.chosen).length
    const { metaTitle, metaDescription } = hasOwn
      ? { metaTitle: page_title, metaDescription: meta_description }
      : CATEGORY_META_TEMPLATES
    return {
      metaTitle: this.templateDataEnrichment(metaTitle, 'title', this.pageNumber),
      metaDescription: this.templateDataEnrichment(metaDescription, 'description'),
    }
  }

  private templateDataEnrichment(template: string, kind: TextKind, pageNumber = 0) {
    const { seo_title, name, type_name } = this.category!
    const texts: Record<string, string | undefined> = {
      '{H1}': seo_title || name || '',
      '{FILTERS}': this.chosenFiltersInText(kind),
      '{CITY_TITLE}': this.city,
      '{TYPE_NAME_GEN}': type_name,
    }
    // Splits before "{" and after "}": "купить{CITY_TITLE}, цены" gives "купить", "{CITY_TITLE}"
    // and ", цены". Empty pieces drop out, and the space that joining puts before a comma is
    // removed again. An unknown placeholder stays as it is.
    const pieces = template.split(/(?=\{)|(?<=\})/).map(piece => (piece in texts ? texts[piece] : piece.trim()))
    const text = pieces
      .filter(piece => piece)
      .join(' ')
      .replaceAll(' ,', ',')
    return pageNumber > 1 ? `${text} страница - ${pageNumber}` : text
  }

  /**
   * The fallback runs only when the template yields nothing: if it covers one of two chosen
   * filters, the other goes unmentioned.
   */
  private chosenFiltersInText(kind: TextKind) {
    return this.chosenFiltersInTextWithMetaTemplate(kind) || this.defaultChosenFiltersInText()
  }

  /** "чёрного цвета", where the category says how. */
  private chosenFiltersInTextWithMetaTemplate(kind: TextKind) {
    // Wrapping and flattening accepts a single record as well as a list. Just the first key of
    // each record counts.
    const parts = [this.metaTemplate?.[kind] ?? []].flat().map(part => {
      const [code, text] = Object.entries(part ?? {})[0] ?? []
      const entry = code && ownValue<FilterEntry>(this.chosen, code)
      // A function as replacement keeps "$" signs in a label from being read as patterns.
      return entry ? text!.replace(`{${code}}`, () => this.getTextByFilterKey(entry)) : ''
    })
    return parts.filter(part => part).join(' ')
  }

  /** "Цвет Чёрный" */
  private defaultChosenFiltersInText() {
    const codes = [...this.defaultFilters, ...(this.category?.search_filters ?? [])]
    const texts = Object.entries(this.chosen).flatMap(([code, entry]) => {
      const name = ownValue<{ default_frontend_label?: string }>(this.attributes, code)?.default_frontend_label
      // A filter needs a label and a place among the default or the category's search filters. Two
      // values repeat the name: "Цвет Чёрный Цвет Белый".
      const isNamed = name && codes.includes(code) && !META_EXCLUDED_FILTERS.includes(code)
      return isNamed ? ((entry as OptionsEntry).label ?? []).map(label => `${name} ${label}`) : []
    })
    return texts.join(' ')
  }

  private getTextByFilterKey(entry: FilterEntry) {
    return entry.attribute_code === 'price'
      ? this.priceFilterInText(entry as PriceEntry)
      : this.getTextFilter(entry as OptionsEntry)
  }
  private priceFilterInText({ from, to }: PriceEntry) {
    // A bound of 0 is left out like a missing one: 0 to 5000 reads "до 5000р".
    return [from && `от ${from}р`, to && `до ${to}р`].filter(part => part).join(' ')
  }
  private getTextFilter({ attribute_code, label = [] }: OptionsEntry) {
    const { declensionList, skipDeclensionFilters } = vlr_seo.category_page
    const form = this.category?.meta_template_case ?? '1'
    const ending = skipDeclensionFilters.includes(attribute_code) || form === '1' ? '' : declensionList[form]
    return label.map(text => (ending ? declineAdjective(text, ending) : text)).join(', ')
  }
}

/** Only what is one adjective in Russian: "Чёрный" and "Синий", not "Хлопок" or "Тёмно-синий в полоску". */
function declineAdjective(text: string, ending: string) {
  if (!/^[а-яё]+(ый|ий|ой)$/i.test(text)) return text
  // A soft stem changes the ending's first vowel: with "ого", "Синий" becomes "Синего", but
  // "Чёрный" becomes "Чёрного".
  const isSoft = /[^гкхжчшщ]ий$/i.test(text)
  return text.slice(0, -2) + (isSoft ? ending.replace(/^о/, 'е').replace(/^ы/, 'и') : ending)
}

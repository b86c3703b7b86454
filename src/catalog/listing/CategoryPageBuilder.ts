import { awaitBriefly } from '@/core/optional'
import { ownValue } from '@/core/ownValue'
import { getCurrentCityId } from '@/data/getCurrentCityId'
import { getAttributesByFilterName } from '@/data/modules/category/getAttributesByFilterName'
import { CategoryMetaInfoGenerator } from '@/data/seo/CategoryMetaInfoGenerator'
import { fillSeoTemplate } from '@/data/seo/fillSeoTemplate'
import { editorsAddress } from '@/ui/content/editorsAddress'
import { ListingPageBuilder } from './ListingPageBuilder'

/** Prepares a category's page. Its address holds the category's path, with filters behind it. */
export class CategoryPageBuilder extends ListingPageBuilder {
  protected readonly kind: 'category' | 'brand' = 'category'

  private splitSlug() {
    const { list_by_code } = this.store.state.attribute
    const names = getAttributesByFilterName()
    const segments = String(this.route.params.slug ?? '').split('/')
    const isFilter = (segment: string) => {
      const [name, ...words] = segment.split('-')
      return words.length > 0 && !!(ownValue(names, name) ?? ownValue(list_by_code, name))
    }
    return {
      filters: segments.filter(isFilter),
      slug: segments.filter(segment => segment && !isFilter(segment)).join('/'),
    }
  }
  protected getFilterSegments() {
    return this.splitSlug().filters
  }
  protected async findKey() {
    // It needn't wait long: the app itself knows the names of most filters.
    await awaitBriefly(() => this.store.dispatch('attribute/fetchSeoFilterNamesMapping'))
    const { slug } = this.splitSlug()
    if (!slug) throw new Error('Category slug not available')
    return slug
  }

  protected async loadListing(slug: string) {
    await this.loadRecord(slug).catch(failure => {
      // Without the filters' names, a filter in the address looks like a part of the category's path, and nothing is
      // found there.
      const isNameMissing = !this.store.state.attribute.filterNamesMapping && slug.includes('/')
      throw isNameMissing ? new Error('The names of filters did not come') : failure
    })
    await this.fillDescription()
    const target = editorsAddress(this.record?.redirect_url)
    const path = target && this.inSameCity(target)
    return path && path !== this.route.path ? path : undefined
  }
  protected async loadRecord(urlPath: string) {
    const { getters, dispatch } = this.store
    const hasGroups = getters['configs/getCategoryGroupNames'].length > 0
    await Promise.all([
      dispatch('category/fetchCurrentCategoryPage', { urlPath }),
      hasGroups || awaitBriefly(() => dispatch('configs/loadConfigs', { key: 'categoryBelongs' })),
    ])
  }
  /** Only pages of the default city have a description: elsewhere search engines would find the same text again. */
  private async fillDescription() {
    const { record, store } = this
    if (!record?.description) return
    const template = getCurrentCityId() === 1 ? record.description : ''
    const description = fillSeoTemplate({ template, h1: record.name, city: store.state.geo.currentCity })
    await store.dispatch('category/updateCurrentCategory', { ...record, description })
  }
  protected async updateTexts() {
    const generator = new CategoryMetaInfoGenerator({ store: this.store })
    const { categoryPageTitle } = generator
    await this.store.dispatch('category/updatePageTexts', { categoryPageTitle, ...generator.generateMetaInfo() })
  }
  /** Keeps the city's prefix of the address. If no city has this `prefix_url`, it is something else. */
  private inSameCity(path: string) {
    const { prefix_url } = this.route.params
    const isCity = this.store.getters['geo/getAvailableCities'].some(city => city.prefix_url === prefix_url)
    return `${prefix_url && isCity ? `/${prefix_url}` : ''}/${path.replace(/^[/\\]+/, '')}`
  }

  protected async loadMore() {
    const { recommendation_block_idmfcs, number_products_in_recommendation_block } = this.record ?? {}
    await this.store.dispatch('category/fetchRecommendationInfo', {
      recommendationProductList: recommendation_block_idmfcs,
      size: number_products_in_recommendation_block,
    })
  }
}

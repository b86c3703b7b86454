import { CategoryPageBuilder } from './CategoryPageBuilder'

/** Prepares a brand's page: like a category's, but without recommendations. */
export class BrandPageBuilder extends CategoryPageBuilder {
  protected readonly kind = 'brand'

  protected async loadRecord(urlKey: string) {
    await this.store.dispatch('category/fetchCurrentBrandPage', { urlKey })
  }
  protected async loadMore() {}
}

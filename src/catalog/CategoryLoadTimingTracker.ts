import { perfMarkEnd, perfMarkStart } from '@/analytics/trackers'

/** Measures how long a category takes to load; new filters and a new sort are measured apart. */
class CategoryLoadTimingTracker {
  private isSortProcess = false
  private isFilterProcess = false
  /** The slug that the measurement began with: with filters in the address, the category ends under another one. */
  private uniqId = ''

  private start(key: string, slug: string) {
    this.uniqId = slug
    perfMarkStart({ key, uniqId: slug })
  }
  markStartCategoryLoad(slug: string) {
    if (!this.isSortProcess && !this.isFilterProcess) this.start('categoryLoad', slug)
  }
  markStartCategoryLoadBySort(slug: string) {
    this.isSortProcess = true
    this.start('categoryLoadBySort', slug)
  }
  markStartCategoryLoadByFilters(slug: string) {
    this.isFilterProcess = true
    this.start('categoryLoadByFilters', slug)
  }
  markEndCategoryLoad() {
    const reason = this.isSortProcess ? 'BySort' : this.isFilterProcess ? 'ByFilters' : ''
    if (this.isSortProcess) this.isSortProcess = false
    else this.isFilterProcess = false
    perfMarkEnd({ key: `categoryLoad${reason}`, uniqId: this.uniqId })
  }
  /** The first page: measured from the start of the navigation. */
  markEndCategoryLoadByDirectLink(slug: string, endTime?: number) {
    perfMarkEnd({ key: 'categoryLoad', uniqId: slug, startTime: 0, endTime })
  }
}

/** For browsers only: the server measures nothing. */
export const categoryLoadTimingTracker = new CategoryLoadTimingTracker()

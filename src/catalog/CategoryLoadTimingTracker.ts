import { perfMarkEnd, perfMarkStart } from '@/analytics/trackers'

/** Measures how long a category takes to load, and apart from that new filters and a new sort. */
class CategoryLoadTimingTracker {
  private isSortProcess = false
  private isFilterProcess = false
  /** With filters in its address a category ends under another slug than it began with. */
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
  /** The first page: from the start of the navigation. */
  markEndCategoryLoadByDirectLink(slug: string, endTime?: number) {
    perfMarkEnd({ key: 'categoryLoad', uniqId: slug, startTime: 0, endTime })
  }
}

/** For browsers only: the server measures nothing. */
export const categoryLoadTimingTracker = new CategoryLoadTimingTracker()

const prefix = '/elastic/category/'

/** Calls of the search index about categories, by the action that makes them. */
export const categoryEndpoints = {
  fetchSidebarMenu: `${prefix}load-sidebar-navigation-category-menu`,
  fetchCurrentCategoryPage: `${prefix}load-category-page`,
  fetchCurrentBrandPage: `${prefix}load-brand-page`,
  fetchCategoryFiltersAggregations: `${prefix}load-filters-aggregations`,
  fetchDynamicFiltersDataByFilters: `${prefix}load-dynamic-filters-data-by-filters`,
  fetchCategoryList: `${prefix}load-category-list`,
  fetchBrandsList: `${prefix}load-brand-list`,
}

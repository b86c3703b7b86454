/** Calls of the search index about categories, by the action that makes them. */
export const categoryEndpoints = {
  fetchSidebarMenu: '/elastic/category/load-sidebar-navigation-category-menu',
  fetchCurrentCategoryPage: '/elastic/category/load-category-page',
  fetchCurrentBrandPage: '/elastic/category/load-brand-page',
  fetchCategoryFiltersAggregations: '/elastic/category/load-filters-aggregations',
  fetchDynamicFiltersDataByFilters: '/elastic/category/load-dynamic-filters-data-by-filters',
  fetchCategoryList: '/elastic/category/load-category-list',
  fetchBrandsList: '/elastic/category/load-brand-list',
  createCatalog: '/es/catalog',
}

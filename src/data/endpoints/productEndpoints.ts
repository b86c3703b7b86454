/** Calls of the search index about products, by the action that makes them. */
export const productEndpoints = {
  fetchCatalogProductList: '/elastic/product/load-products-for-catalog',
  /** A GET, with "/" and the product's id behind it. */
  fetchNewModelProductInListingById: '/elastic/product/load-product-model',
  fetchOriginalProduct: '/elastic/product/load-product-page',
  fetchProductBreadcrumbs: '/elastic/product/load-product-breadcrumbs',
  /** For similar products too. */
  fetchRelatedProducts: '/elastic/product/load-related-products',
  loadConfigurableProduct: '/elastic/product/load-product-dynamic-info',
  loadCategoryRecommendationInfo: '/elastic/product/load-category-recommendation',
  fetchCompleteLookProducts: '/elastic/product/load-complete-look-products',
  loadReplacementProductsForOrder: '/elastic/product/load-replacement-products-for-order',
}

/** Calls of both servers about delivery, discounts and viewed products. */
export const bxProduct = {
  shippingRates: '/api/ext/bx-product/shipping-rates',
  barCode: '/api/ext/bx-product/bar-code',
  segmentPersonalDiscount: '/api/ext/bx-segment/personal-discount-by-rules/:productId',
  saveProductHistory: '/api/ext/bx-product/save-history',
  loadProductHistory: '/api/ext/bx-product/load-history',
  productHistoryList: '/es/history-products',
}

export const emptyProductText = 'PRODUCT query returned empty result'

/** Attributes that the product page tells, in this order. */
export const productSpecificationAttributeCodes = [
  'pexo_s131',
  'pexo_s145',
  'pexo_s142',
  'pexo_s2755000',
  'pexo_s202',
  'country_trademark',
  'country_manufacturer',
  'pexo_s137',
  'model_height',
  'photo_model_requirements',
  'manufacturer',
  'pattern',
  'sleve_length',
  'pexo_category',
  'pexo_napolnitel',
  'photo_size',
  'style',
  'lining',
  'insulation_type',
  'season',
  'details',
  'color_swatches',
] as const

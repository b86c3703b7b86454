/** Search engines' side of the configuration. Catalogue and product pages bring it, so that the start is light. */
export const vlr_seo = {
  /** A filter's word in paths, by attribute code. */
  filters: {
    manufacturer: 'brend',
    product_size: 'razmer',
    color_swatches: 'cvet',
    availability: 'dostupno',
    delivery_type: 'dostavka',
    source_code: 'magazin',
  } as Record<string, string>,
  category_page: {
    /** An adjective's ending in each grammatical case. */
    declensionList: { 1: 'ый', 2: 'ого', 3: 'ому', 4: 'ый', 5: 'ым', 6: 'ом' } as Record<string, string>,
    /** Filters whose values are never declined. */
    skipDeclensionFilters: [
      'manufacturer',
      'product_size',
      'source_code',
      'price',
      'pexo_s137',
      'pexo_s131',
      'style',
      'pattern',
      'pexo_s142',
      'pexo_s145',
    ],
  },
  product_page: {
    template_title:
      '{H1}{MANUFACTURER}{IDFMC} цены {CITY_TITLE}, купить одежду, каталог, фото товара и доставка в интернет-магазине Вельмора',
    template_description:
      '{H1}{MANUFACTURER}{IDFMC} - каталог товаров, доставка одежды и аксессуаров, в наличии все размеры и цвета. Низкие цены при покупке в интернет-магазине Вельмора. Наш телефон{PHONE}',
  },
}

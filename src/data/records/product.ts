import type { StretchMarkData } from './content'

/** A product of the catalogue. The product page lays the chosen size's fields over it, so it holds both. */
export interface Product extends Partial<Omit<ChosenSize, ListOfSize>>, Pick<ChosenSize, ListOfSize> {
  id: number
  sku: string
  name: string
  url_key: string
  /** Code of the model, shown to customers. */
  product_idfmc: string
  /** Article that the colours of one model share. */
  product_articule?: string
  gtin?: string
  site?: string

  category_id?: number
  category: { category_id: number; name: string }[]
  /** Option value of the brand, or its name. */
  manufacturer?: number | string
  manufacturer_id?: number | string
  option_text_manufacturer?: string
  /** Option value of the colour. */
  color_swatches?: number | string
  option_text_color_swatches?: string
  product_collection?: string
  /** The model's colours. */
  models: ProductModel[]
  related_products_idmfc: string[]

  description?: string
  short_description?: string
  option_text_short_description?: string
  /** What it is made of. */
  produced_from?: string
  /** Pairs of title and value: "Длина:70,Рукав:60". */
  measurement?: string
  meta_title?: string
  meta_description?: string

  /** Path under "/catalog/product". */
  image: string
  media_gallery: MediaGalleryEntry[]
  /** File under "/media/". */
  video?: string
  /** "ready" when the video may be shown. */
  videofile_actions?: string
  is_video_cover?: boolean
  labels: ProductLabel[]

  /** Percent. */
  rating_summary?: number
  rating_count?: number

  price?: number
  /** Monthly instalment. */
  credit_price?: number
  /** Moscow time. */
  special_to_date?: string

  stock?: { is_in_stock?: boolean }
  isAvailableOnlinePurchase?: boolean
  isOnlyOfflineStorePurchase?: boolean
  /** Sizes that a listing offers. */
  validSizeList: { size: number; label: string }[]
  configurable_children: ConfigurableChild[]
  configurable_options: ConfigurableOption[]
  options?: { label: string; value: string }[]

  // Added by the app to the current product and to related ones.
  qty?: number
  sortedAvailableSizes?: SizeOption[]

  // Attributes of the product page's table: an option value, or the text itself. The store has the options'
  // names once the page has dispatched `attribute/fetchAttributeList`: see `getSpecifications`.
  pexo_s131?: number | string
  pexo_s145?: number | string
  pexo_s142?: number | string
  pexo_s2755000?: number | string
  pexo_s202?: number | string
  country_trademark?: number | string
  country_manufacturer?: number | string
  pexo_s137?: number | string
  model_height?: number | string
  photo_model_requirements?: number | string
  pattern?: number | string
  sleve_length?: number | string
  pexo_napolnitel?: number | string
  pexo_category?: number | string
  photo_size?: number | string
  style?: number | string
  lining?: number | string
  insulation_type?: number | string
  season?: number | string
  details?: number | string
}

/** A product of which not all may be known. What tiles know of theirs stands in `products/tileFields.ts`. */
export type PartialProduct = Partial<Product> & Pick<Product, 'id' | 'name' | 'image' | 'url_key'>

/** A size to choose. */
export interface SizeOption {
  attribute_code: 'product_size'
  /** Id of the size's own product. */
  entity_id: number
  /** Its `product_size`. */
  id: number
  label: string
  /** It can't be bought online. */
  isGone: boolean
}

type ListOfSize = 'discount_info' | 'size_stock'

/** What the server tells about one size of a product: prices and availability. */
export interface ChosenSize {
  product_size: number
  product_size_simple: string
  childId: number
  childSku: string
  childProductSize: number

  regular_price: number
  special_price?: number | null
  sale_price?: number | null
  /** Price after the catalogue's rules. */
  price_rule?: number | null
  discount_info: DiscountLine[]
  /** By "level_" and the percent of the loyalty level. */
  prices_by_discount_levels: Record<string, DiscountLevelPrice>
  stretch_mark?: ProductStretchMark | null

  availableForOnlineBuy: boolean
  availableForOnlineBuyCourier: boolean
  availableForReservation: boolean
  onlyOfflineStore: boolean
  is_reservation_in_product_card_available: boolean
  /** The shop that a reservation goes to. */
  source_code?: string
  size_stock: SizeStockEntry[]
  social_proof: SocialProof
}

/** One size of a product. */
export interface ConfigurableChild {
  id: number
  sku: string
  name?: string
  price?: number
  special_price?: number | null
  product_size: number
  /** The size as customers know it: "48". */
  product_size_simple: string
  measurement?: string
  status?: number
  visibility?: number
  stock?: { is_in_stock?: boolean }
  childAvailableForOnlineBuy?: boolean
  isChildOnlyInOfflineStore?: boolean
  /** Shops where this size can be reserved. */
  shopSourceCodesForReservation: string[]
}

export interface ConfigurableOption {
  attribute_code: string
  attribute_id: number
}

export interface ProductModel {
  id: number
  image: string
  url_key: string
  product_idfmc: string
}

interface MediaGalleryEntry {
  image: string
  /** "image" for a picture. */
  typ?: string
  /** "videofile" for the video. */
  videofile?: string
}

interface ProductLabel {
  name: string
  /** File under "/media/". */
  image: string
}

/** Where sizes are in stock. */
export interface SizeStockEntry {
  /** 1 courier, 2 reservation, 4 online without courier, 9 in shops only. */
  channel_id: number
  sizes: number[]
  /** Codes of shops; "warehouse" is the warehouse. */
  source_code: string[]
}

export interface SocialProof {
  /** `entity_id` is that of the size. */
  product_on_stocks_qty: { entity_id: number; qty: number; label: string }[]
  client_sales_qty: { by_coefficient: { qty: number } }
}

export interface DiscountLine {
  title?: string
  /** May hold HTML. */
  label?: string
  text?: string
  amount?: number
  discount_amount?: number
  coupon?: string
  /** "sales_rule_discount_card" is the loyalty card's line. */
  group?: string
  type?: string
}

/** The price at one loyalty level. */
export interface DiscountLevelPrice {
  personal_discount: { rule_id: number | string }[]
  total: number
  total_amount: number
  total_discount_amount: number
  /** An empty list isn't the same as none: the promotion's own lines aren't shown then. */
  discount_info?: DiscountLine[]
}

/** What the customer's segment pays for one size. */
export interface SegmentPersonalDiscount {
  total_amount: number
  /** An empty list isn't the same as none: no discount is shown then. */
  discount_info?: DiscountLine[]
}

/** What one price becomes when bonus roubles pay a part of it. */
export interface CalculatedPriceByBonuses {
  idmfc: string
  /** The price that it was worked out for. */
  price: number
  /** Bonus roubles that may be spent. */
  amount: number
  price_after_bonuses: number
}

/** A size to choose on the product's page. */
export interface ProductSize {
  labelSize: string
  valueSize: number
  /** Pieces left, where the shop tells. */
  qty: number
  sizeAvailableForOnlineBuy: boolean
  sizeAvailableForOfflineBuyInStore: boolean
  shopSourceCodesForReservation: string[]
  socialProffStockLabel: string
  measurement?: string
  childId: number
}

/** The answer to a wish to hear when a size is back. */
export interface AdmissionData {
  title: string
  /** HTML. */
  message: string
  success: boolean
}

export interface DeliveryRate {
  /** "vlpickup" is a shop of ours, "generalpickup" a pickup point, any other a courier. */
  method: string
  /** Whole days from today. */
  min_delivery_date?: number
  max_delivery_date?: number
}

export interface ProductDeliveryInfo {
  deliveryListWithoutVlPickup: DeliveryRate[]
  /** 0 when no rate names a day after today. */
  minDeviveryDay: number
}

export interface ProductMetaInfo {
  metaTitle: string
  metaDescription: string
}

/** A promotional strip of one product, with the promotion's prices. */
export interface ProductStretchMark extends StretchMarkData {
  price?: number
  prices_by_discount_levels?: Record<string, DiscountLevelPrice>
  rules_info: { rule_id: number | string; text?: string; discount_amount?: number }[]
  force_to_show_stretch?: boolean
  force_to_show_details?: boolean
  is_show_discount_as_individual_price?: boolean
  is_only_for_guest?: boolean
}

/** A page of a listing. */
export interface ProductListReply {
  items: Product[]
  total: number
  start: number
}

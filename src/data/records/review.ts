/** What customers say of a product; ratings are in percent. */
export interface ReviewsGeneralInfo {
  /** One page of them. */
  review_list: ProductReview[]
  /** 0: nobody has rated it yet. */
  average_rating: number
  /** Of all pages. */
  count: number
  fit_to_size_aggregate_list: FitToSizeAggregate[]
}

export interface ProductReview {
  nickname: string
  /** "YYYY-MM-DD HH:MM:SS", as all dates here. */
  created_at: string
  rating_summary?: number
  detail: string
  size?: string
  /** How the size fitted: "Маломерит". */
  fit_to_size?: string
  /** Paths on the picture server, without their first slash. */
  images: string[]
  /** The shop's. */
  answer?: string
  answer_date?: string
}

/** How many percent of the customers say so. */
export interface FitToSizeAggregate {
  /** The verdict itself. */
  option_id: string
  value: number
}

/** What the form for a review asks. The server leaves out what it doesn't ask for this product. */
export interface ReviewFormRating {
  rating: ReviewRatingCriterion[]
  /** How the size fitted. */
  size_matching: FitChoice[]
  sizes: string[]
}

export interface ReviewRatingCriterion {
  rating_id: number
  /** Its name: "Качество". */
  rating_code: string
  /** One for each star. */
  options: { option_id: number; value: number }[]
}

/** It goes back to the server as it came. */
export interface FitChoice {
  label: string
}

/** Whether the customer may review a thing of an order. */
export interface OrderProductReviewInfo {
  product_id: number
  customer_can_add_review: boolean
  sizes: string[]
}

/** The server's word on whether the customer may review a product. */
export interface ReviewFormPermission {
  customer_can_add_review: boolean
  /** A code, and its text for the customer. */
  restrict_reason: string
  restrict_reason_text: string
}

/** A review as the customer fills it in. */
export interface ReviewDraft {
  /** One of each criterion. */
  ratings: { option_id: number; rating_id: number }[]
  nickname: string
  size: string
  fitToSize: FitChoice | ''
  detail: string
  productId: number
}

/** A photo, whole, as a data URL. */
export interface ReviewImage {
  name: string
  content: string
}

/** The thing that a review is written about. */
export interface ReviewedProduct {
  entity_id?: number
  id?: number
  name: string
  /** Its path below "/catalog/product". */
  image?: string | null
  product_idfmc?: string
  product_id?: number
  url_key?: string
  row_total?: number
}

/** A thing that the customer has bought; the second half is there once it has a review. */
export interface StatusedReviewItem {
  /** Of the order's line. */
  item_id: number
  product_id: number
  product_name: string
  product_idfmc: string
  product_url_key: string
  /** A path below "/catalog/product/". */
  product_image: string
  product_size: string
  row_total: number
  order_increment_id: string
  order_date: string
  order_item_status: string
  order_item_status_label: string

  review_date?: string
  rating_summary?: number
  fit_to_size?: string
  detail?: string
  answer?: string
  answer_date?: string
}

export interface StatusedReviewPage {
  /** Of all pages. */
  total_count: number
  review_list: StatusedReviewItem[]
}

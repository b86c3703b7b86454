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
  images?: string[]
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

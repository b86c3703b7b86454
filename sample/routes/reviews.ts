import type { Answers, Call } from '../answers'
import { findProduct } from '../assortment/products'
import { reviewsOf } from '../product/reviewsOf'

interface ReviewsQuestion {
  page?: number
  sort?: 'created_at:desc' | 'created_at:asc' | 'rating_summary:desc' | 'rating_summary:asc'
}
const pageSize = 10

export const reviews: Answers = {
  'POST /api/ext/bx-review/load/:id': ({ params, body }: Call<ReviewsQuestion>) => {
    const product = findProduct(Number(params.id))
    const all = product ? reviewsOf(product) : []
    const { page = 1, sort = 'created_at:desc' } = body
    const [field, direction] = sort.split(':') as ['created_at' | 'rating_summary', string]
    const sign = direction === 'asc' ? 1 : -1
    const sorted = all.toSorted((a, b) => sign * (a[field] > b[field] ? 1 : a[field] < b[field] ? -1 : 0))
    const verdicts = [...new Set(all.map(({ fit_to_size }) => fit_to_size))]
    const share = (verdict: string) => all.filter(({ fit_to_size }) => fit_to_size === verdict).length / all.length
    return {
      review_list: sorted.slice((page - 1) * pageSize, page * pageSize),
      average_rating: product?.record.rating_summary ?? 0,
      count: all.length,
      fit_to_size_aggregate_list: verdicts.map(verdict => ({
        option_id: verdict,
        value: Math.round(share(verdict) * 100),
      })),
    }
  },
}

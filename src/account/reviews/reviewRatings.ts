import type { ReviewDraft, ReviewRatingCriterion } from '@/data/records/review'

type Ratings = ReviewDraft['ratings']

const ratingOf = (ratings: Ratings, { rating_id }: ReviewRatingCriterion) =>
  ratings.find(rating => rating.rating_id === rating_id)

/** How many stars the customer has given; 0 if none yet. */
export function starsOf(ratings: Ratings, criterion: ReviewRatingCriterion) {
  const given = ratingOf(ratings, criterion)?.option_id
  return criterion.options.find(({ option_id }) => option_id === given)?.value ?? 0
}

/** Adds a rating, which replaces an earlier one of the same criterion. */
export function rate(ratings: Ratings, criterion: ReviewRatingCriterion, stars: number): Ratings {
  const option = criterion.options.find(({ value }) => value === stars)
  if (!option) return ratings
  const rating = { option_id: option.option_id, rating_id: criterion.rating_id }
  const former = ratingOf(ratings, criterion)
  return former ? ratings.map(entry => (entry === former ? rating : entry)) : [...ratings, rating]
}

/** Products in only one size aren't asked about their fit. */
export const isOneSize = (sizes: string[]) => sizes.length === 1 && sizes[0]!.trim().toLowerCase() === 'one size'

/** Ratings come in percent; customers see up to five stars. */
export const ratingToStars = (rating: number | string) => Math.min(Math.max((Number(rating) || 0) / 20, 0), 5)

/** A longer strip of thumbnails goes round; from here on the large pictures take the strip along. */
export const GALLERY_LOOP_MIN_SLIDES = 6

/** Rows with fewer products than this don't fill the window. */
export const SLIDER_CENTERING_LIMIT_DESKTOP = 5
export const SLIDER_CENTERING_LIMIT_MOBILE = 2

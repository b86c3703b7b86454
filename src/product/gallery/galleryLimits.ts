/** A longer strip of thumbnails goes round; from here on the large pictures take the strip along. */
export const GALLERY_LOOP_MIN_SLIDES = 6

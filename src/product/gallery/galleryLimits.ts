/** With more pictures than this, the strip of thumbnails loops; from this number on, it follows the large pictures. */
export const GALLERY_LOOP_MIN_SLIDES = 6

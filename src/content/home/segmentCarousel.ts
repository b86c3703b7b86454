import type { HomepageSegment } from '@/data/records/content'

/** The options of a row of tiles that moves by itself. */
export const segmentOptions = (onPhone: number, onDesktop: number) => ({
  customCarouselOption: { slidesPerView: onPhone, spaceBetween: 10, speed: 900, autoplay: { delay: 7000 } },
  customBreakpoints: { 768: { slidesPerView: onDesktop } },
})

/** The key of a segment's carousel, unique on the page. */
export const carouselKey = ({ type, id }: HomepageSegment) => `${type}-${id}`

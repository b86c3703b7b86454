import type { HomepageSegment } from '@/data/records/content'

/** A row of tiles that moves on by itself. */
export const segmentOptions = (onPhone: number, onDesktop: number) => ({
  customCarouselOption: { slidesPerView: onPhone, spaceBetween: 10, speed: 900, autoplay: { delay: 7000 } },
  customBreakpoints: { 768: { slidesPerView: onDesktop } },
})

/** Names a segment's carousel on the page. */
export const carouselKey = ({ type, id }: HomepageSegment) => `${type}-${id}`

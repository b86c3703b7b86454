/*
 * Gives each icon name of the welcome guide its SVG outline. The `InCircle` names hold no circle
 * in their paths, and `truckInCircle` shares its outline with `truck`, so a change to that
 * constant shows in both. The `Record` type makes a forgotten icon a type error.
 */
import type { GuideIcon } from '@/data/modules/homepage/welcomeGuideSlides'

const truck = 'M3 7h10v9H3zM13 10h4l4 3.5V16h-8M7 19a2 2 0 1 0 0-4 2 2 0 0 0 0 4zM17 19a2 2 0 1 0 0-4 2 2 0 0 0 0 4z'
const hanger = 'M12 11c0-2 2-1.8 2-3.5a2 2 0 0 0-4 0M12 11l8 5.5H4z'
const box = 'M4 8l8-4 8 4v8l-8 4-8-4zM4 8l8 4 8-4M12 12v8'

/** SVG paths on a field of 24 by 24. */
export const guideIcons: Record<GuideIcon, string> = {
  mapPoint: 'M12 21c-4-5-6-8-6-11a6 6 0 0 1 12 0c0 3-2 6-6 11zM12 12a2 2 0 1 0 0-4 2 2 0 0 0 0 4z',
  shirt: 'M8 4l-5 3 2 4 2-1v10h10V10l2 1 2-4-5-3a4 4 0 0 1-8 0z',
  truck,
  star: 'm12 4 2.4 5 5.6.7-4.1 3.8 1.1 5.5-5-2.8-5 2.8 1.1-5.5L4 9.7 9.6 9z',
  truckInCircle: truck,
  hangerInCircle: hanger,
  boxInCircle: box,
  guarantee: 'M12 3l8 3v6c0 5-4 8-8 9-4-1-8-4-8-9V6zM8.5 12l2.5 2.5 4.5-5',
}

import { whenTouched } from '@/ui/sleepingBlocks'
import { loadBlock } from '@/ui/whenShown'

/** "banner-segment" is a name of "BannerSegment", too. */
const plainName = (type: string) => type.replaceAll('-', '').toLowerCase()

/** What draws a segment, by its type. */
const blocks = {
  BannerSegment: whenTouched(() => import('./BannerSegment.vue')),
  CategoryListSegment: whenTouched(() => import('./CategoryListSegment.vue')),
  LookSegment: whenTouched(() => import('./LookSegment.vue')),
  ProductListByGroupSegment: whenTouched(() => import('./ProductListByGroupSegment.vue')),
  // Those at the top move by themselves: the clock of a strip, the slides.
  'stretch-mark': whenTouched(() => import('./HomeStrip.vue'), { atLatest: 5000 }),
  slider: whenTouched(() => import('./MainSlider.vue'), { atLatest: 5000 }),
}
const byName = new Map(Object.entries(blocks).map(([type, block]) => [plainName(type), block]))

export const blockOf = (type: string) => byName.get(plainName(type))
export const loadSegmentBlocks = () => Promise.all(Object.values(blocks).map(loadBlock))

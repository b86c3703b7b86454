import { inOwnTask } from '@/ui/sleepingBlocks'
import BannerSegment from './BannerSegment.vue'
import CategoryListSegment from './CategoryListSegment.vue'
import LookSegment from './LookSegment.vue'
import ProductListByGroupSegment from './ProductListByGroupSegment.vue'

/** "banner-segment" and "BannerSegment" mean the same type. */
const plainName = (type: string) => type.replaceAll('-', '').toLowerCase()

const blocks = { BannerSegment, CategoryListSegment, LookSegment, ProductListByGroupSegment }
const byName = new Map(Object.entries(blocks).map(([type, block]) => [plainName(type), inOwnTask(block)]))

/** The component that draws a segment of this type. */
export function blockOf(type: string) {
  const block = byName.get(plainName(type))
  if (!block && import.meta.env.MODE === 'development') console.warn(`segmentBlocks.ts has no block for "${type}"`)
  return block
}

import type { HomepageSegment } from '../records/content'
import { listOf, listWith } from './listOf'
import { numberOf } from './numberOf'
import { settleBanner } from './settleBanner'
import { settleProduct } from './settleProduct'
import { settler } from './settler'
import { settleStretchMark } from './settleStretchMark'

/** One block of the home page. */
export const settleSegment = settler<HomepageSegment>({
  id: numberOf,
  banners: listWith(settleBanner),
  stretchMarks: listWith(settleStretchMark),
  categories: listOf,
  products: listWith(settleProduct),
  looks: listWith(listWith(settleProduct)),
})

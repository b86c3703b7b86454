import type { HomepageSegment, SegmentCategory } from '../records/content'
import { listWith } from './listOf'
import { numberOf } from './numberOf'
import { plainText, plainTextIfAny } from './plainText'
import { settleBanner } from './settleBanner'
import { settleProduct } from './settleProduct'
import { settler } from './settler'
import { settleStretchMark } from './settleStretchMark'
import { textOf } from './textOf'

/** One block of the home page. */
export const settleSegment = settler<HomepageSegment>({
  id: numberOf,
  type: textOf,
  title: plainTextIfAny,
  subtitle: plainTextIfAny,
  description: plainTextIfAny,
  banners: listWith(settleBanner),
  stretchMarks: listWith(settleStretchMark),
  categories: listWith(settler<SegmentCategory>({ name: plainText })),
  products: listWith(settleProduct),
  looks: listWith(listWith(settleProduct)),
})

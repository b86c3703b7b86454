import type { HomepageSegment, SegmentCategory } from '../records/content'
import { listWith } from './listOf'
import { numberOf } from './numberOf'
import { plainText, plainTextIfAny } from './plainText'
import { settleBanners } from './settleBanner'
import { settleProducts } from './settleProduct'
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
  banners: settleBanners,
  stretchMarks: listWith(settleStretchMark),
  categories: listWith(settler<SegmentCategory>({ name: plainText })),
  products: settleProducts,
  looks: listWith(settleProducts),
})

import type { HomepageSegment, SegmentCategory } from '../records/content'
import { listWith } from './listOf'
import { normalizeBanners } from './normalizeBanner'
import { normalizeProducts } from './normalizeProduct'
import { normalizer } from './normalizer'
import { normalizeStretchMark } from './normalizeStretchMark'
import { numberOf } from './numberOf'
import { plainText, plainTextIfAny } from './plainText'
import { textOf } from './textOf'

/** One block of the home page. */
export const normalizeSegment = normalizer<HomepageSegment>({
  id: numberOf,
  type: textOf,
  title: plainTextIfAny,
  subtitle: plainTextIfAny,
  description: plainTextIfAny,
  banners: normalizeBanners,
  stretchMarks: listWith(normalizeStretchMark),
  categories: listWith(normalizer<SegmentCategory>({ name: plainText })),
  products: normalizeProducts,
  looks: listWith(normalizeProducts),
})

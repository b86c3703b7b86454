import { pick } from '@/core/pick'
import type { HomepageSegment } from '../records/content'
import { type OutfitProduct, outfitFields, outfitSizeFields, type SegmentProduct, segmentFields } from './tileFields'

/** Trackers are told only the last of a product's categories. */
const keepProduct = (product: SegmentProduct): SegmentProduct => ({
  ...pick(product, segmentFields),
  category: product.category.slice(-1),
})
const keepWorn = (product: OutfitProduct): OutfitProduct => ({
  ...pick(product, outfitFields),
  category: product.category.slice(-1),
  configurable_children: product.configurable_children.map(size => pick(size, outfitSizeFields)),
})

/**
 * The storefront sends whole products, four times as much as is read. Search engines find the descriptions in the
 * listings and on the products' own pages.
 */
export const keepSegment = ({ products, looks, ...segment }: HomepageSegment): HomepageSegment => ({
  ...segment,
  products: products.map(keepProduct),
  looks: looks.map(look => look.map(keepWorn)),
})

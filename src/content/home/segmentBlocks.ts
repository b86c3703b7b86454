import type { Component } from 'vue'
import { isServer } from '@/core/application'
import { isHydrating } from '@/ui/isHydrating'
import { whenTouched } from '@/ui/whenNear'

type File = () => Promise<{ default: Component }>
type Blocks = Map<string, Component>

/** What draws a segment, by its type. */
const files: Record<string, File> = {
  BannerSegment: () => import('./BannerSegment.vue'),
  CategoryListSegment: () => import('./CategoryListSegment.vue'),
  LookSegment: () => import('./LookSegment.vue'),
  ProductListByGroupSegment: () => import('./ProductListByGroupSegment.vue'),
}
/** The same of those at the top. They move by themselves: the clock of a strip, the slides. */
const topFiles: Record<string, File> = {
  'stretch-mark': () => import('./HomeStrip.vue'),
  slider: () => import('./MainSlider.vue'),
}

/** "banner-segment" is a name of "BannerSegment", too. */
const plainName = (type: string) => type.replaceAll('-', '').toLowerCase()
const sleeping: Blocks = new Map([
  ...Object.entries(files).map(([type, file]) => [plainName(type), whenTouched(file)] as const),
  ...Object.entries(topFiles).map(([type, file]) => [plainName(type), whenTouched(file, { atLatest: 5000 })] as const),
])
let ready: Blocks | undefined

export async function loadSegmentBlocks() {
  if (ready) return
  const load = async ([type, file]: [string, File]) => [plainName(type), (await file()).default] as const
  ready = new Map(await Promise.all(Object.entries({ ...files, ...topFiles }).map(load)))
}

/**
 * For a component's setup. What the server drew are links and pictures, and wakes with the first touch. Elsewhere the
 * blocks stand there at once, so that the page keeps its height and the way back ends where the customer was.
 */
export function useSegmentBlocks() {
  const blocks = isServer || isHydrating() || !ready ? sleeping : ready
  return (type: string) => blocks.get(plainName(type))
}

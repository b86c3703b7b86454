import type { Component } from 'vue'
import { isServer } from '@/core/application'
import type { HomepageSegment } from '@/data/records/content'
import { isHydrating } from '@/ui/isHydrating'
import { whenTouched } from '@/ui/whenNear'

type Block = new () => { $props: { content: HomepageSegment; variantTitle: string; isPhone: boolean } }
type File = () => Promise<{ default: Block }>

/** What draws a segment, by its type. */
const files = {
  BannerSegment: () => import('./BannerSegment.vue') as unknown as ReturnType<File>,
  CategoryListSegment: () => import('./CategoryListSegment.vue') as unknown as ReturnType<File>,
  LookSegment: () => import('./LookSegment.vue') as unknown as ReturnType<File>,
  ProductListByGroupSegment: () => import('./ProductListByGroupSegment.vue') as unknown as ReturnType<File>,
}
type Blocks = Map<string, Component>

/** "banner-segment" is a name of "BannerSegment", too. */
const plainName = (type: string) => type.replaceAll('-', '').toLowerCase()
const sleeping: Blocks = new Map(Object.entries(files).map(([type, file]) => [plainName(type), whenTouched(file)]))
let ready: Blocks | undefined

export async function loadSegmentBlocks() {
  if (ready) return
  const load = async ([type, file]: [string, File]): Promise<[string, Component]> => [
    plainName(type),
    (await file()).default,
  ]
  ready = new Map(await Promise.all(Object.entries(files).map(load)))
}

/**
 * For a component's setup. What the server drew are links and pictures, and wakes with the first touch. Elsewhere the blocks stand there at
 * once, so that the page keeps its height and the way back ends where the customer was.
 */
export function useSegmentBlocks() {
  const blocks = isServer || isHydrating() || !ready ? sleeping : ready
  return (type: string) => blocks.get(plainName(type))
}

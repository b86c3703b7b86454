import type { GtmEventRequest, MenuCategoryClick } from './trackers'

/** None for a path that is empty, or deeper than the menu. */
export function menuCategoryEvent(click: MenuCategoryClick): GtmEventRequest | undefined {
  const { categoryList, eventList, eventLablePrefix = '', isAdditional = false } = click
  const event = eventList[isAdditional ? 0 : categoryList.length - 1]
  if (!categoryList.length || !event) return
  return { event, label: eventLablePrefix + categoryList.map(({ name }) => name).join(' / ') }
}

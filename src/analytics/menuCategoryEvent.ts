import type { GtmEventRequest, MenuCategoryClick } from './trackers'

/** The event of a click in a menu; undefined if the path of categories is empty or too deep. */
export function menuCategoryEvent(click: MenuCategoryClick): GtmEventRequest | undefined {
  const { categoryList, eventList, eventLablePrefix = '', isAdditional = false } = click
  const event = eventList[isAdditional ? 0 : categoryList.length - 1]
  if (!categoryList.length || !event) return
  return { event, label: eventLablePrefix + categoryList.map(({ name }) => name).join(' / ') }
}

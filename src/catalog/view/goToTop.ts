import { sendGtmEvent } from '@/analytics/trackers'

/** Another page of a listing begins at its heading. */
export function goToTop() {
  document.getElementById('category-scroll')?.scrollIntoView()
  sendGtmEvent({ event: 'usePagination' })
}

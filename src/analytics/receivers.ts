import type * as trackers from './trackers'

type EntryPoints = typeof trackers &
  ReturnType<typeof trackers.ecommerceTracker> &
  ReturnType<typeof trackers.appMetrica>
type ContentOf<Entry> = Entry extends (content: infer Content) => void ? Content : never

type Receivers = {
  /** `at` is the time of the call on the page's own clock, as `performance.now()` gives it. */
  [Name in keyof EntryPoints]?: (content: ContentOf<EntryPoints[Name]>, at: number) => unknown
}

/** What becomes of a call of an entry point, by its name. Calls come in their order, each with a copy of its content. */
export const receivers: Receivers = {}

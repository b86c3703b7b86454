import { type InjectionKey, inject, onBeforeUnmount, provide } from 'vue'

/** Something on the page that an order would lack: it is filled in, but not applied or saved yet. */
interface Entry {
  /** It is there, and the customer hasn't been led to it yet. A form is there until it is saved or closed. */
  isOpen: () => unknown
  /** Takes it, or leads there, and says so. */
  lead: () => unknown
  /** It comes before anything that is missing on the page. */
  isForm?: boolean
}
const entriesKey: InjectionKey<Set<Entry>> = Symbol('entries')

/** Until then, a second click belongs to a double click, and is no answer to what the first one has shown. */
export const untilNextPress = () => new Promise(resolve => setTimeout(resolve, 700))

/**
 * For a page with a press that sends what it shows: gives a function that says whether the press goes through. Otherwise it
 * has led to an entry that isn't taken yet. What is missing, `isComplete` finds, and leads there by itself.
 */
export function useHeldPress() {
  const entries = new Set<Entry>()
  provide(entriesKey, entries)
  let isBusy = false

  async function isHeld(isDue: (entry: Entry) => boolean) {
    const entry = [...entries].find(entry => isDue(entry) && entry.isOpen())
    if (!entry) return false
    await entry.lead()
    await untilNextPress()
    return true
  }
  return async function goesThrough(isComplete = async () => true) {
    if (isBusy) return false
    isBusy = true
    try {
      return !(await isHeld(({ isForm }) => !!isForm)) && (await isComplete()) && !(await isHeld(() => true))
    } finally {
      isBusy = false
    }
  }
}

/** For a block of such a page: an entry of it holds up the press. */
export function useEntry(entry: Entry) {
  const entries = inject(entriesKey, () => new Set(), true)
  entries.add(entry)
  onBeforeUnmount(() => entries.delete(entry))
}

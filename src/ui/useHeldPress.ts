import { type InjectionKey, inject, onBeforeUnmount, provide } from 'vue'

/** Something on the page that an order would lack: it is filled in, but not applied or saved yet. */
interface Unsaved {
  /** Something is filled in and not saved, and the customer hasn't been told. A form counts until it is saved or closed. */
  isOpen: () => unknown
  /** Applies it, or leads the customer there and says so. */
  lead: () => unknown
  /** The customer is led to it before anything that is missing on the page. */
  isForm?: boolean
}
const entriesKey: InjectionKey<Set<Unsaved>> = Symbol('entries')

/** Before this time is over, a click may be the second of a double click, and no answer to what the first has shown. */
export const untilNextPress = () => new Promise(resolve => setTimeout(resolve, 700))

/**
 * For a page with a press that sends what it shows. Gives a function that says whether the press goes through. If not,
 * it has led the customer to what isn't saved yet, or `isComplete` has led them to what is missing.
 */
export function useHeldPress() {
  const entries = new Set<Unsaved>()
  provide(entriesKey, entries)
  let isBusy = false

  async function isHeld(isDue: (entry: Unsaved) => boolean) {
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

/** For a block of such a page: what is filled in there and not saved holds up the press. */
export function useUnsaved(entry: Unsaved) {
  const entries = inject(entriesKey, () => new Set(), true)
  entries.add(entry)
  onBeforeUnmount(() => entries.delete(entry))
}

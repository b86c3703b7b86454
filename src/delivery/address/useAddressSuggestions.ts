import { useDebounceFn } from '@vueuse/core'
import { type Ref, ref, shallowRef } from 'vue'
import type { AddressSuggestion } from '@/data/records/city'
import { useStore } from '@/data/store'

/** Finds addresses for the text that a customer types, and puts the chosen one in its place. */
export function useAddressSuggestions(text: Ref<string>) {
  const { dispatch } = useStore()
  const suggestions = shallowRef<AddressSuggestion[]>([])
  const isAutocompleteOpen = ref(false)
  /** What Enter chooses. */
  const current = ref(0)

  async function lookupAddress(term: string) {
    if (!term.trim()) return
    try {
      const found = await dispatch('geo/searchSimilarAddress', term)
      if (term !== text.value) return // typed on, or chosen meanwhile
      suggestions.value = found
      current.value = 0
      isAutocompleteOpen.value = found.length > 0
    } catch {
      // The customer can write the address without help.
    }
  }
  const lookupSoon = useDebounceFn((term: string) => term === text.value && lookupAddress(term), 350)

  function type(typed: string) {
    text.value = typed
    if (typed) lookupSoon(typed)
    else isAutocompleteOpen.value = false
  }
  function closeAutocomplete() {
    isAutocompleteOpen.value = false
  }
  /** The blank lets the customer go on with the house or the flat. */
  function setAddress({ value }: AddressSuggestion) {
    text.value = `${value} `
    closeAutocomplete()
  }

  function navigateAutocomplete(event: KeyboardEvent) {
    if (!isAutocompleteOpen.value) return
    const { length } = suggestions.value
    const keys: Record<string, () => void> = {
      ArrowDown: () => {
        current.value = (current.value + 1) % length
      },
      ArrowUp: () => {
        current.value = (current.value + length - 1) % length
      },
      Enter: () => setAddress(suggestions.value[current.value]!),
      Escape: closeAutocomplete,
    }
    if (!keys[event.key]) return
    event.preventDefault() // else Enter would send the form, and Escape close the dialog
    keys[event.key]!()
  }

  return { suggestions, isAutocompleteOpen, current, type, setAddress, closeAutocomplete, navigateAutocomplete }
}

import { useDebounceFn } from '@vueuse/core'
import { type Ref, shallowRef } from 'vue'
import type { AddressSuggestion } from '@/data/records/address'
import { useStore } from '@/data/store'

/** Suggests addresses for what the customer types. A chosen one replaces the text. */
export function useAddressSuggestions(text: Ref<string>) {
  const { dispatch } = useStore()
  const suggestions = shallowRef<AddressSuggestion[]>([])

  async function lookupAddress(term: string) {
    if (!term.trim()) return
    try {
      const found = await dispatch('geo/searchSimilarAddress', term)
      if (term === text.value) suggestions.value = found // else the text has changed meanwhile
    } catch {
      // The customer can write the address without help.
    }
  }
  const lookupSoon = useDebounceFn((term: string) => term === text.value && lookupAddress(term), 350)

  function type(typed: string) {
    text.value = typed
    if (typed) lookupSoon(typed)
  }
  /** Ends with a space, so that the customer can add the house or the flat. */
  function setAddress({ value }: AddressSuggestion) {
    text.value = `${value} `
    suggestions.value = []
  }

  return { suggestions, type, setAddress }
}

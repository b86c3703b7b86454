import { ref } from 'vue'

/**
 * For a field that corrects what is typed, as `correct` does. Phones' keyboards compose each word in the field, and write
 * it twice if it changes meanwhile: so the field shows `composed` as it is until the word is complete.
 */
export function useComposedText(correct: (typed: string) => void) {
  const composed = ref<string>()
  const textOf = ({ target }: Event) => (target as HTMLInputElement).value
  return {
    composed,
    composition: {
      onCompositionstart(event: Event) {
        composed.value = textOf(event)
      },
      onCompositionend(event: Event) {
        composed.value = undefined
        correct(textOf(event))
      },
    },
  }
}

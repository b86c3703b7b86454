import { ref } from 'vue'

/** For a press that takes a while: `run` does the work, and ignores calls meanwhile. Give `isBusy` to the button. */
export function useBusy<Given extends unknown[], Result>(work: (...given: Given) => Promise<Result>) {
  const isBusy = ref(false)
  async function run(...given: Given): Promise<Result | undefined> {
    if (isBusy.value) return
    isBusy.value = true
    try {
      return await work(...given)
    } finally {
      isBusy.value = false
    }
  }
  return { isBusy, run }
}

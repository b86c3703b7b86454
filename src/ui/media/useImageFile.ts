import { computed, onMounted, type Ref, ref, watch } from 'vue'
import './imageFile.css'

interface ImageFile {
  /** The element that shows it. */
  image: Readonly<Ref<HTMLImageElement | null>>
  /** Address of the file: another one starts anew. */
  file: () => string
  attempts: number
  /** Something is there to see: the file, or what stands in for one that failed. */
  onShown: () => void
}

/** Follows the file of an `<img>`. One that fails `attempts` times has the state "error": show the placeholder then. */
export function useImageFile({ image, file, attempts, onShown }: ImageFile) {
  const state = ref<'loading' | 'loaded' | 'error'>('loading')
  const wasThere = ref(false)
  const imageClass = computed(() => ({ 'image-loading': state.value === 'loading', 'image-was-there': wasThere.value }))
  let failures = 0

  function load() {
    if (state.value === 'loaded') return
    if (state.value === 'loading') state.value = 'loaded'
    onShown()
  }
  function fail() {
    if (++failures >= attempts) state.value = 'error'
    else askAgain()
  }
  function askAgain() {
    image.value?.setAttribute('src', image.value.src) // the component may be gone by now
  }

  watch(file, () => {
    failures = 0
    state.value = 'loading'
    wasThere.value = false
  })
  onMounted(() => {
    const { complete, naturalWidth } = image.value!
    if (!complete) return
    if (naturalWidth) {
      wasThere.value = true
      load()
    } else {
      failures++
      askAgain() // an SVG without a size looks like a failure, too
    }
  })
  return { state, imageClass, load, fail }
}

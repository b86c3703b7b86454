import { computed, onMounted, ref } from 'vue'
import { useStore } from '@/data/store'

/** What a menu needs when it is first opened: all categories, and the names of the groups that they stand in. */
export function useCategoryBelongs() {
  const store = useStore()
  const isLoaded = ref(false)
  const groupNames = computed(() => store.getters['configs/getCategoryGroupNames'])
  onMounted(async () => {
    // After a failure the menu shows what is there.
    await Promise.allSettled([
      store.dispatch('category/fetchSidebarMenu'),
      store.dispatch('configs/loadConfigs', { key: 'categoryBelongs' }),
    ])
    isLoaded.value = true
  })
  return { isLoaded, groupNames }
}

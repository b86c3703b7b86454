import { computed } from 'vue'
import { useStore } from '@/data/store'

/** Whether the customer's last push message is still to be read. */
export function useUnreadPush() {
  const { state } = useStore()
  const lastNotification = computed(() => state['push-notifications'].lastNotification)
  const isUnreadPush = computed(() => !!state.user.current && !!lastNotification.value.body)
  return { lastNotification, isUnreadPush }
}

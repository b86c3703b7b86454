import { type Component, defineComponent, h, shallowRef, watch } from 'vue'
import { notify } from '@/data/notify'
import { useStore } from '@/data/store'
import { useModal } from './useModal'

/**
 * A dialog or panel whose script comes with its first opening: when the modal of that `name` opens, of which the
 * beginning is enough, or else by the property `isOpen`. Without a connection the customer is told, and the next opening
 * tries again.
 */
export function whenOpened<Dialog extends Component>(load: () => Promise<{ default: Dialog }>, name?: string): Dialog {
  const late = defineComponent({
    inheritAttrs: false,
    props: { isOpen: { type: Boolean, default: true } },
    setup(props, { attrs, slots }) {
      const { state } = useStore()
      const { closeModal } = useModal()
      const dialog = shallowRef<Component>()
      const isOpen = () => (name ? state.ui.activeModalName.startsWith(name) : props.isOpen)

      async function open() {
        try {
          dialog.value = (await load()).default
        } catch {
          notify('error', 'Network Error', 'Окно не загрузилось')
          if (name && isOpen()) closeModal()
          const { onClosePopup, onClose } = attrs as Record<string, undefined | (() => void)>
          ;(onClosePopup ?? onClose)?.()
        }
      }
      watch(isOpen, isOpen => isOpen && !dialog.value && open(), { immediate: true })
      return () => dialog.value && h(dialog.value, name ? attrs : { ...attrs, ...props }, slots)
    },
  })
  return late as Component as Dialog
}

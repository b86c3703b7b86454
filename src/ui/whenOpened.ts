import { type Component, defineComponent, h, shallowRef, watch } from 'vue'
import { notify } from '@/data/notify'
import { useStore } from '@/data/store'
import { useModal } from './useModal'

/**
 * A dialog or panel whose script comes with its first opening: when `isOpen` becomes true, or else when a modal opens
 * whose name begins with `name`. With neither it is open as long as it is there. Without a connection the customer is
 * told, its owner hears that it has closed, and the next opening tries again.
 */
export function whenOpened<Dialog extends Component>(load: () => Promise<{ default: Dialog }>, name = ''): Dialog {
  const late = defineComponent({
    inheritAttrs: false,
    props: { isOpen: { type: Boolean, default: undefined } },
    setup(props, { attrs, slots }) {
      const { state, commit } = useStore()
      const { closeModal } = useModal()
      const dialog = shallowRef<Component>()
      const isOpen = () => props.isOpen ?? state.ui.activeModalName.startsWith(name)

      async function open() {
        try {
          dialog.value = (await load()).default
        } catch {
          notify('error', 'Network Error', 'Окно не загрузилось')
          close()
        }
      }
      function close() {
        if (name && isOpen()) closeModal()
        const close = Object.keys(attrs).find(name => /^on\w*close/i.test(name))
        if (close) (attrs[close] as () => void)()
      }
      /** While the script loads, a progress line shows, and "back" gives the opening up. */
      function cover(isOpen: boolean) {
        commit('ui/setOverlay', isOpen)
        commit('ui/setCover', { close, isOpen })
      }
      watch(
        () => isOpen() && !dialog.value,
        (isMissing, _, onCleanup) => {
          if (!isMissing) return
          open()
          const timer = setTimeout(cover, 300, true)
          onCleanup(() => {
            clearTimeout(timer)
            cover(false)
          })
        },
        { immediate: true },
      )
      return () => dialog.value && h(dialog.value, { ...attrs, ...props }, slots)
    },
  })
  return late as Component as Dialog
}

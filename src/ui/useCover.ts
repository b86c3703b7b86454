import { nextTick, onBeforeUnmount, type Ref, watch } from 'vue'
import { isServer } from '@/core/application'
import { useStore } from '@/data/store'
import { useFocusTrap } from './useFocusTrap'

/**
 * For a panel, sheet or guide that covers the page. While it is open, the page behind it stands still, nothing else opens
 * by itself, and the keyboard stays inside. Afterwards the focus is where it was before. "Back" calls `close` and stays
 * on the page, and so does every way to another page; without it, "back" leads away.
 */
export function useCover(root: Readonly<Ref<HTMLElement | null>>, isOpen: () => boolean, close?: () => void) {
  const { commit } = useStore()
  let opener: Element | null = null
  /** Whether the opener showed a focus ring. Without it a tap, followed by typing in the panel, would end in one. */
  let focusVisible = false
  let covers = false

  async function cover(opens: boolean) {
    if (opens === covers) return
    covers = opens
    commit('ui/setCover', { close, isOpen: opens })
    if (opens) {
      opener = document.activeElement
      focusVisible = !!opener?.matches(':focus-visible')
    }
    await nextTick()
    const { activeElement, body } = document
    const isInside = !!root.value?.contains(activeElement)
    if (covers) {
      // A field inside may have taken the focus already.
      if (!isInside) root.value?.focus({ preventScroll: true })
    } else if ((isInside || activeElement === body) && opener instanceof HTMLElement) {
      opener.focus({ preventScroll: true, focusVisible })
    }
  }
  if (isServer) return
  watch(isOpen, cover, { immediate: true })
  onBeforeUnmount(() => cover(false))
  useFocusTrap(root, isOpen)
}

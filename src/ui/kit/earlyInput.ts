import { getCurrentInstance } from 'vue'

/**
 * For a component's setup: what the customer has made of the field that the server drew, before its script was there.
 * Nothing if they left it as it was.
 */
export function earlyInput(selector = 'input, textarea') {
  // Where a server drew nothing, it may be the mark for an empty place.
  const drawn = getCurrentInstance()!.vnode.el as Partial<Element> | null
  const field = drawn?.querySelector?.<HTMLInputElement>(selector)
  return {
    text: field?.value === field?.defaultValue ? undefined : field?.value,
    isTicked: field?.checked === field?.defaultChecked ? undefined : field?.checked,
    /** Of radio buttons, found by ":checked". */
    choice: field?.checked && !field.defaultChecked ? field.value : undefined,
  }
}

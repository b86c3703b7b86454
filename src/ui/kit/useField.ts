import { computed, useAttrs, useId } from 'vue'
import type { ValidationRule } from './ValidationRule'
import './field.css'

export interface FieldProps {
  /** Messages under the field. */
  validations?: readonly ValidationRule[]
  /** Marks the field as wrong, also without a message. */
  invalid?: boolean
}

/**
 * What the controls of a form share. Class, style and test id that an owner gives belong to the whole field; any other
 * attribute (`autocomplete`, `inputmode`, `aria-label`) belongs to the control in it. Use with `inheritAttrs: false`.
 */
export function useField(props: () => FieldProps & { focus?: boolean }) {
  const attrs = useAttrs()
  const messagesId = useId()
  const hasMessage = computed(() => !!props().validations?.some(({ condition }) => condition))
  const isInvalid = computed(() => !!props().invalid || hasMessage.value)

  const fieldAttributes = () => ({ class: attrs.class, style: attrs.style, 'data-testid': attrs['data-testid'] })
  const controlAttributes = () => {
    const { class: _class, style: _style, 'data-testid': _testId, modelModifiers: _trim, ...others } = attrs
    const descriptions = [others['aria-describedby'], hasMessage.value && messagesId].filter(Boolean)
    return {
      ...others,
      // A dialog gives its focus to the field that carries this, at every opening.
      ...(props().focus && { autofocus: true }),
      'aria-invalid': isInvalid.value || undefined,
      'aria-describedby': descriptions.join(' ') || undefined,
    }
  }
  return { messagesId, isInvalid, fieldAttributes, controlAttributes }
}

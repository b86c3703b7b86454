import { computed, nextTick, reactive, ref, shallowReactive } from 'vue'
import { i18n } from '@/core/i18n'
import './texts'
import type { ValidationRule } from './ValidationRule'

/**
 * A condition on a value, and the key of the text that says what is wrong (a rule without one only holds the form back).
 * The text shows once the customer has left the field or tried to send the form; "at once": already while they type.
 */
type Rule<Value, Values> = [isMet: (value: Value, values: Values) => unknown, text?: string, shows?: 'at once']

export interface FormOptions<Values> {
  /** What the form begins with, and returns to when it is reset. */
  values: () => Values
  rules?: { [Name in keyof Values]?: Rule<Values[Name], Values>[] }
  /** Shows one text at a time, the first in the order of `rules`; other wrong fields are only marked. */
  oneMessage?: boolean
}

/**
 * Data, rules, messages and busy flag of a form, which then only names its fields:
 *
 *     const { field, isBusy, onSubmit } = useForm({
 *       values: () => ({ email: '' }),
 *       rules: { email: [[required, 'Field is required.'], [isEmail, 'Field is not email.']] },
 *     })
 *     const submit = onSubmit(({ email }) => store.dispatch('user/setSubscribe', { email }))
 *
 *     <form novalidate @submit.prevent="submit">
 *       <BaseInput v-bind="field('email')" type="email" name="email" />
 *       <ButtonFull type="submit" :is-busy="isBusy">…</ButtonFull>
 */
export function useForm<Values extends object>({ values: begin, rules = {}, oneMessage }: FormOptions<Values>) {
  type Name = keyof Values
  const values = reactive(begin()) as Values
  const names = [...new Set([...Object.keys(rules), ...Object.keys(values)])] as Name[]
  const touched = reactive(new Set()) as Set<Name>
  /** What was turned down for a reason that no rule knows, until it is changed. */
  const refused = reactive(new Map()) as Map<Name, { value: unknown; text: string }>
  const isBusy = ref(false)

  const rulesOf = <N extends Name>(name: N): Rule<Values[N], Values>[] => rules[name] ?? []
  const isRight = (name: Name) => rulesOf(name).every(([isMet]) => isMet(values[name], values))
  const isValid = computed(() => names.every(isRight))

  /** Of each field, for its `validations`. */
  const messages = computed(() => {
    let isFirst = true
    const message = (isDue: boolean, text: string): ValidationRule => {
      const condition = isDue && (isFirst || !oneMessage)
      if (condition) isFirst = false
      return { condition, text }
    }
    const entries = names.map(name => {
      const refusal = refused.get(name)
      const list = rulesOf(name).flatMap(([isMet, text, shows]) =>
        text ? message((!!shows || touched.has(name)) && !isMet(values[name], values), i18n.t(text)) : [],
      )
      return [name, [...list, message(!!refusal && refusal.value === values[name], refusal?.text ?? '')]]
    })
    return Object.fromEntries(entries) as Record<Name, ValidationRule[]>
  })

  /** Without names, all fields: their messages show from now on. */
  function touch(...fields: Name[]) {
    for (const name of fields.length ? fields : names) touched.add(name)
  }
  /** Shows a text at a field until its value changes, such as the server's reason to turn it down. */
  function refuse(name: Name, text: string) {
    refused.set(name, { value: values[name], text })
  }
  function reset() {
    Object.assign(values, begin())
    touched.clear()
    refused.clear()
  }

  /** What the customer has entered last, with what became of it. */
  const entered = shallowReactive(new Map<Name, { value: unknown; prepared: unknown }>())

  /**
   * Binds a control to its field. What the customer enters can be changed on its way: `field('name', trim)`. The control
   * goes on showing it as it was entered: if it lost its last blank, the next word would join the one before.
   */
  const field = <N extends Name>(name: N, prepare = (value: Values[N]) => value) => {
    const last = entered.get(name)
    return {
      modelValue: (last?.prepared === values[name] ? last.value : values[name]) as Values[N],
      'onUpdate:modelValue'(value: Values[N]) {
        const prepared = prepare(value)
        entered.set(name, { value, prepared })
        values[name] = prepared
        if (typeof value === 'boolean') touch(name) // a tick is final, a text is not while it is typed
      },
      onBlur: () => afterPress(() => touch(name)),
      validations: messages.value[name],
      invalid: touched.has(name) && !isRight(name),
    }
  }

  /** Makes a handler that sends the form when every rule is met, and only once at a time. */
  const onSubmit =
    (send: (values: Values) => unknown, onInvalid?: () => void) =>
    async (event?: Event): Promise<void> => {
      const form = event?.currentTarget
      if (isBusy.value) return
      refused.clear()
      touch()
      if (!isValid.value) {
        onInvalid?.()
        await nextTick()
        if (form instanceof HTMLElement) form.querySelector<HTMLElement>('[aria-invalid]')?.focus()
        return
      }
      isBusy.value = true
      try {
        await send(values)
      } finally {
        isBusy.value = false
      }
    }

  return { values, field, messages, isValid, isBusy, touch, refuse, reset, onSubmit }
}

/** A message that appeared while a button is pressed would push that button from under the pointer. */
function afterPress(act: () => void) {
  if (document.querySelector(':active')) addEventListener('click', act, { once: true, capture: true })
  else act()
}

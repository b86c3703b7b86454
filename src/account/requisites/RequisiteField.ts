/** A field of a form for bank data. */
export interface RequisiteField<Name extends string = string> {
  /** The name of the value in the form. */
  key: Name
  label: string
  name?: string
  /** "off" for numbers, since browsers keep what they may fill in. */
  autocomplete: string
  /** Each "#" stands for a digit. */
  mask?: string
  hint?: string
  /** Gets the focus first. */
  focus?: boolean
  /** The number of a card or an account: it must not get into recordings of sessions. */
  isSecret?: boolean
  testId?: string
}

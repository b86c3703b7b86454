/** A field of a form for bank data. */
export interface RequisiteField<Name extends string = string> {
  /** Of the value in the form. */
  key: Name
  label: string
  name?: string
  /** "off" for numbers: the browser keeps what it may fill in. */
  autocomplete: string
  /** Each "#" takes a digit. */
  mask?: string
  hint?: string
  /** The first that the customer fills in. */
  focus?: boolean
  /** The number of a card or an account: recordings of sessions leave it out. */
  isSecret?: boolean
  testId?: string
}

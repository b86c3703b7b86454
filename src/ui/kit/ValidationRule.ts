/** One message of a form's field. */
export interface ValidationRule {
  /** The message shows. */
  condition: boolean
  /** In the customer's language. */
  text: string
}

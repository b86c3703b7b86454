import type { Customer } from './records/customer'

/** The server keeps some of a customer's data in a list of named texts, "phone" among them. */
export const customerAttribute = (customer: Customer | null, code: string) =>
  customer?.custom_attributes.find(({ attribute_code }) => attribute_code === code)?.value

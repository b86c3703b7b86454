/*
 * Turns the storefront's customer record and address list into typed values. normalizeAddresses
 * serves both, so an address has the same shape whether it comes with the customer or in a list of
 * its own. normalizeCustomer runs the whole record through normalizeRecord first and checks the id
 * afterwards, so that one test covers null, {} and an id of 0.
 */
import type { CustomAttribute } from '../records/checkout'
import type {
  Customer,
  CustomerAddress,
  CustomerAddressList,
  LoyaltyProgramInfo,
  UserRedemption,
} from '../records/customer'
import { flagIfAny } from './flagOf'
import { ifSent } from './ifSent'
import { listOf, listWith } from './listOf'
import { normalizer, type Sent } from './normalizer'
import { numberIfAny, numberOf } from './numberOf'
import { textOf } from './textOf'

const normalizeAddresses = listWith(
  normalizer<CustomerAddress>({
    id: numberIfAny,
    customer_id: numberIfAny,
    default_shipping: flagIfAny,
    custom_attributes: listOf,
    street: ifSent(listOf),
  }),
)

/** The addresses of a customer, and which of them orders go to. */
export const normalizeAddressList = normalizer<CustomerAddressList>({
  items: normalizeAddresses,
  default_billing: numberIfAny,
  default_shipping: numberIfAny,
})

const normalizeProgram = normalizer<LoyaltyProgramInfo>({
  // '1' becomes 1, while null or an empty status ends as null, never as undefined.
  status: status => numberIfAny(status) ?? null,
  is_staff: flagIfAny,
  // `&&` lets null through, so having no level stays different from a level of 0 percent.
  current_level: level => level && { percent_discount: numberOf(level.percent_discount) },
  next_level: level =>
    level && { percent_discount: numberOf(level.percent_discount), remained_sum: numberOf(level.remained_sum) },
})
const normalizeRedemption = normalizer<UserRedemption>({
  percent: numberOf,
  orders_complete_amount: numberOf,
  return_amount: numberOf,
})

const normalizeRecord = normalizer<Customer>({
  id: numberOf,
  is_fake_email: flagIfAny,
  gender: numberIfAny,
  addresses: normalizeAddresses,
  default_billing: numberIfAny,
  default_shipping: numberIfAny,
  custom_attributes: listWith(normalizer<CustomAttribute>({ value: textOf })),
  // Without this check, a customer without a programme would get an object with a null status.
  loyalty_program: program => (program ? normalizeProgram(program) : undefined),
  need_check_customer_segment: flagIfAny,
  is_password_set: flagIfAny,
  redemption: redemption => (redemption ? normalizeRedemption(redemption) : undefined),
})

/** Refuses an answer without a customer: it would replace the one who is signed in. */
export function normalizeCustomer(sent: Sent<Customer>): Customer {
  const customer = normalizeRecord(sent)
  // numberOf has already run, so a missing id is 0 here.
  if (!customer.id) throw new Error('The storefront names no customer')
  return customer
}

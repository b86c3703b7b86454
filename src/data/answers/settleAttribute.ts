import type { Attribute, AttributeOption } from '../records/category'
import { listWith } from './listOf'
import { numberIfAny, numberOf } from './numberOf'
import { plainText, plainTextIfAny } from './plainText'
import { settler } from './settler'
import { textOf } from './textOf'

/** A property of products; the values of its options are texts, as in addresses. */
export const settleAttribute = settler<Attribute>({
  attribute_id: numberOf,
  default_frontend_label: plainTextIfAny,
  filter_priority: numberIfAny,
  options: listWith(settler<AttributeOption>({ value: textOf, label: plainText, seo: textOf })),
})

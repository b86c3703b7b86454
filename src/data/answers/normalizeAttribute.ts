import type { Attribute, AttributeOption } from '../records/category'
import { listWith } from './listOf'
import { normalizer } from './normalizer'
import { numberIfAny, numberOf } from './numberOf'
import { plainText, plainTextIfAny } from './plainText'
import { textOf } from './textOf'

/** A property of products; the values of its options are texts, as in addresses. */
export const normalizeAttribute = normalizer<Attribute>({
  attribute_id: numberOf,
  default_frontend_label: plainTextIfAny,
  filter_priority: numberIfAny,
  options: listWith(normalizer<AttributeOption>({ value: textOf, label: plainText, seo: textOf })),
})

import type { ConfigEntry, InternalConfigs } from '../records/content'
import { flagOf } from './flagOf'
import { listWith } from './listOf'
import { normalizer } from './normalizer'
import { numberOf } from './numberOf'
import { textOf } from './textOf'

/** Entries of the back office's configuration: all their values are texts. */
export const normalizeConfigs = listWith(normalizer<ConfigEntry>({ value: textOf, scope_id: numberOf }))

type Biometric = InternalConfigs['biometric']
const normalizeBiometric = normalizer<Biometric>({ isEnabled: flagOf })

/** What the phone app asks for at its start. Fields that the answer leaves out keep their values in the store. */
export const normalizeInternalConfigs = normalizer<Partial<InternalConfigs>>({
  biometric: sent => (sent ? normalizeBiometric(sent) : undefined),
})

import type { ConfigEntry, InternalConfigs } from '../records/content'
import { flagOf } from './flagOf'
import { listWith } from './listOf'
import { numberOf } from './numberOf'
import { settler } from './settler'
import { textOf } from './textOf'

/** Entries of the back office's configuration: all their values are texts. */
export const settleConfigs = listWith(settler<ConfigEntry>({ value: textOf, scope_id: numberOf }))

type Biometric = InternalConfigs['biometric']
const settleBiometric = settler<Biometric>({ isEnabled: flagOf })

/** What the phone app asks for at its start. Fields that the answer leaves out keep their values in the store. */
export const settleInternalConfigs = settler<Partial<InternalConfigs>>({
  biometric: sent => (sent ? settleBiometric(sent) : undefined),
})

import { customerAttribute } from '../../customerAttribute'
import type { State } from '../../store'

/** The customer's number in the loyalty programme; empty for who has none. */
export const getClientId = ({ user }: State) => customerAttribute(user.current, 'bpm_contact_id') || ''

/** Calls about bonuses name who they are for. */
export const headersFor = (clientId: string) => ({ 'callback-version': 'v1', 'client-id': clientId })

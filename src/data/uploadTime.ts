import { defaultRequestTimeout } from './clients/call'

/** Bytes that a slow line sends in a millisecond. */
const slowest = 16

/** Milliseconds that a call may take which sends this much. */
export const uploadTime = (bytes: number) => defaultRequestTimeout + Math.ceil(bytes / slowest)

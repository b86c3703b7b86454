import type { ReturnRequest } from '@/data/records/return'

/** Neither goods nor money will change hands. */
export const isRefused = ({ status }: ReturnRequest) => status === 'canceled'

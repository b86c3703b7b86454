import type { ReturnRequest } from '@/data/records/return'

/** Nothing is expected of it any more: neither the things nor the money. */
export const isRefused = ({ status }: ReturnRequest) => status === 'canceled'

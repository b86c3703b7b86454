import type { ReturnRequest } from '@/data/records/return'

/** Whether the return was cancelled: no products are handed in, and nothing is refunded. */
export const isRefused = ({ status }: ReturnRequest) => status === 'canceled'

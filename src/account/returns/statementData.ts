import type { ReturnRequest, StatementPrintData } from '@/data/records/return'

/** The data for the printed statement of a return. */
export const statementData = (request: ReturnRequest): StatementPrintData => ({
  full_name: [request.lastname, request.firstname, request.middlename].join(' '),
  phone_number: request.telephone,
  return_id: request.increment_id,
  order_id: request.order_increment_id || String(request.order_id),
  bank_name: request.bank_name,
  bank_ks: request.ks,
  bank_bik: request.bik,
  bank_account_number: request.rs,
  total_price: request.grand_total,
  email: request.customer_email,
  items: request.items.map((line, index) => ({
    order: index + 1,
    name: `${line.name} ${line.product_idfmc}`,
    qty: 1,
    price: line.return_amount || line.row_total,
    reason: line.return_reason,
  })),
})

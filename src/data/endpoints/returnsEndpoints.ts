/**
 * Builds the paths for a customer's orders and returns under one prefix, encoding ids so that a
 * slash in one can't add a path segment.
 */
const base = '/api/ext/bx-user'
/**
 * Field, value and condition type share this prefix, which ties them together as one filter.
 */
const listQuery = 'searchCriteria[filterGroups][0][filters][0]'

export const returnsEndpoints = {
  form: `${base}/get/order/get-new-request-form-info`,
  order: (id: number | string) => `${base}/get/customers/order/${encodeURIComponent(id)}`,
  photo: `${base}/return/photo`,
  create: `${base}/create-return-request?token={{token}}`,
  single: (id: number | string) => `${base}/get/order/get-return-request/${encodeURIComponent(id)}`,
  /** Returns that have ended, or all others. */
  list: (hasEnded: boolean, pageSize: number, page: number) =>
    `${base}/get/order/get-return-requests?${listQuery}[field]=status&${listQuery}[value]=complete,canceled` +
    `&${listQuery}[conditionType]=${hasEnded ? 'in' : 'nin'}` +
    `&searchCriteria[pageSize]=${pageSize}&searchCriteria[currentPage]=${page}`,
}

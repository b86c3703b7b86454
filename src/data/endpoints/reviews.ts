/** Calls of the storefront API about reviews. */
export const reviews = {
  create_endpoint: '/api/ext/bx-review/create',
  product_page_list: '/api/ext/bx-review/load/{{productId}}',
  product_page_load_form: '/api/ext/bx-review/form/{{productId}}',
  get_availability: '/api/ext/bx-review/getAvailability',
  employee_feedback_rate: '/api/ext/bx-review/employee-feedback-rate',
  employee_feedback_comment: '/api/ext/bx-review/employee-feedback-comment',
  employee_feedback: '/api/ext/bx-review/employee-feedback',
  get_statused_review: '/api/ext/bx-review/review-statuses',
}

/*
 * Reads and sends a customer's feedback on how staff dealt with a case. Nothing is kept in the
 * store: the status goes back to the caller, and `state` serves only the error report.
 */
import { flagOf } from '../../answers/flagOf'
import { getTaskClient } from '../../clients/client'
import { reviews } from '../../endpoints/reviews'
import type { Store } from '../../store'
import { logReviewError } from './logReviewError'

/** What the customer has already said about how the staff dealt with a case. */
export interface EmployeeFeedbackStatus {
  /** Empty when there is none. */
  rate?: number | string | null
  is_send_comment: boolean
}

export async function checkEmployeeFeedback({ state }: Store, caseId: string) {
  try {
    // The id becomes one segment of the path, so it is encoded: "12/7" turns into "12%2F7".
    const path = `${reviews.employee_feedback}/${encodeURIComponent(caseId)}`
    const answer = await getTaskClient().get<EmployeeFeedbackStatus>(path)
    // The flag stands after the spread, so that the converted value replaces the one sent.
    return { ...answer, is_send_comment: flagOf(answer.is_send_comment) }
  } catch (failure) {
    throw logReviewError(state, failure, 'Ошибка получения данных по оценке', 'checkEmployeeFeedback')
  }
}

/**
 * Missing values are sent as 0 and an empty string, not held back; the caller has to check them
 * first.
 */
export async function employeeFeedbackRate({ state }: Store, { rating = 0, caseId = '' }) {
  try {
    await getTaskClient().post(reviews.employee_feedback_rate, { rating, caseId })
  } catch (failure) {
    throw logReviewError(state, failure, 'Ошибка отправки оценки', 'employeeFeedbackRate')
  }
}

export async function employeeFeedbackComment({ state }: Store, { comment = '', caseId = '' }) {
  try {
    await getTaskClient().post(reviews.employee_feedback_comment, { comment, caseId })
  } catch (failure) {
    throw logReviewError(state, failure, 'Ошибка отправки комментария', 'employeeFeedbackComment')
  }
}

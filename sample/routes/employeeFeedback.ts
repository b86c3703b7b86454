/*
 * Collects a star rating and a comment for a service case in a map held through shop.keep, and
 * reports what is there. Each POST route checks its own field and passes it to keep, which merges
 * it into the entry, so the two may arrive in either order. A rejected value throws before
 * anything is stored.
 */
import { type Answers, type Call, Refusal } from '../answers'

interface Feedback {
  rate?: number
  comment?: string
}
/** By the id of the service case. */
const newFeedback = () => new Map<string, Feedback>()

function keep({ shop, body: { caseId } }: Call<{ caseId: string }>, more: Feedback) {
  const feedback = shop.keep(newFeedback)
  // The old entry is spread first, so a second rating replaces the first while a comment sent
  // earlier stays. For a new case get returns undefined, which spreads to nothing.
  feedback.set(caseId, { ...feedback.get(caseId), ...more })
}

export const employeeFeedback: Answers = {
  'GET /api/ext/bx-review/employee-feedback/:caseId': ({ shop, params }) => {
    const { rate = '', comment } = shop.keep(newFeedback).get(params.caseId!) ?? {}
    return { rate, is_send_comment: !!comment }
  },
  'POST /api/ext/bx-review/employee-feedback-rate': (call: Call<{ caseId: string; rating: number }>) => {
    if (![1, 2, 3, 4, 5].includes(call.body.rating)) throw new Refusal('Оценка — от одной до пяти звёзд')
    keep(call, { rate: call.body.rating })
  },
  'POST /api/ext/bx-review/employee-feedback-comment': (call: Call<{ caseId: string; comment: string }>) => {
    if (!call.body.comment.trim()) throw new Refusal('Напишите несколько слов')
    keep(call, { comment: call.body.comment })
  },
}

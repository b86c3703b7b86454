import type { Shop } from './Shop'

export interface Call<Body = unknown> {
  shop: Shop
  /** Parts of the path, by their names in the route: "id" for ":id", "*" for "*". */
  params: Record<string, string>
  query: Record<string, string>
  headers: Record<string, string | undefined>
  body: Body
  /** The customer's city, 1 by default. */
  cityId: number
}

/** A table of calls, such as "POST /es/configs", with the function that computes each one's answer. */
// biome-ignore lint/suspicious/noExplicitAny: each call says what body it takes
export type Answers = Record<string, (call: Call<any>) => unknown>

/** Thrown by an answer to refuse the call. The customer reads this text. */
export class Refusal extends Error {
  constructor(
    text: string,
    readonly code = 400,
  ) {
    super(text)
  }
}

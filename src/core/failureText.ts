/** The text of any failure: an error, an `ApiError` or a plain text. */
export const failureText = (failure: unknown): string =>
  String((failure as { message?: unknown } | null | undefined)?.message ?? failure ?? '')

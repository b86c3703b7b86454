/** The text of any failure: an error, an `ApiError` or a plain text. */
export const failureText = (failure: unknown): string => String(Object(failure).message ?? failure ?? '')

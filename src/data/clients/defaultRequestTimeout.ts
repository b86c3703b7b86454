/** Milliseconds that a call may take. */
export const defaultRequestTimeout = 60_000
/** What the customer reads when it took longer. */
export const timeoutMessage = 'Извините, сервис временно недоступен'

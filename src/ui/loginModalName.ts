export const loginModalName = 'login-modal'
/** Milliseconds between closing one modal and opening the sign-in modal. */
export const modalReopenDelay = 300

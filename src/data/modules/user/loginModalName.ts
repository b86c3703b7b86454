/**
 * Names the dialog that `askToSignIn` opens through `ui/setActiveModalName`.
 */
export const loginModalName = 'login-modal'

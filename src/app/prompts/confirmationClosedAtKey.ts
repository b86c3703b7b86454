/** The key under which the device keeps when the prompt to confirm the e-mail was last closed. */
export const confirmationClosedAtKey = 'confirmation_form/decline_interval'

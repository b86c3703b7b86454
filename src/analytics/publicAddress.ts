/**
 * The address without secrets. Links in letters and from the sister shop contain tokens for a sign-in, and the
 * customer's e-mail.
 */
export const publicAddress = (address: string) =>
  address.replace(/([?&])(?:(?:id|token|hash|confirmed|user-token)=[^&#]*&?)+/g, '$1').replace(/[?&](?=#|$)/g, '')

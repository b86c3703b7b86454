/**
 * The address as others may know it: links in letters and from the sister shop carry what lets somebody in, and the
 * customer's e-mail.
 */
export const publicAddress = (address: string) =>
  address.replace(/([?&])(?:(?:id|token|hash|confirmed|user-token)=[^&#]*&?)+/g, '$1').replace(/[?&](?=#|$)/g, '')

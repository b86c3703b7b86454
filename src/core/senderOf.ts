/** Whom we take for one sender. With IPv6, each has a whole network of addresses. */
export const senderOf = (ip: string) => (ip.includes('.') ? ip : ip.split('::')[0]!.split(':').slice(0, 4).join(':'))

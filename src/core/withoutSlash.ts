/** An address without the slashes at its end. The pattern is fast even with the thousands that strangers may send. */
export const withoutSlash = (address: string) => address.replace(/(^|[^/])\/+$/, '$1')

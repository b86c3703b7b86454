/** An address without the slashes at its end. Strangers choose it, so none of its slashes is looked at twice. */
export const withoutSlash = (address: string) => address.replace(/(^|[^/])\/+$/, '$1')

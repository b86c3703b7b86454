/** The path of a request. Senders may put any host in front of it; the router cuts that off at the same place. */
export const withoutHost = (url: string) => url.replace(/^https?:\/\/[^/]*/i, '')

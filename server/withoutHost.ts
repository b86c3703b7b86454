/** A sender may put any host in front of the path. It ends where the router takes it to end. */
export const withoutHost = (url: string) => url.replace(/^https?:\/\/[^/]*/i, '')

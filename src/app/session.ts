/** What the browser starts once the page is alive, in one file. */
export { resolveInitialCity } from './cities'
export { UserSessionStarter } from './UserSessionStarter'

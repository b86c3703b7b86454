import { PhoneShell } from './PhoneShell'

declare global {
  interface Window {
    /** Plays the phone's shell: only where the phone app runs in a browser. */
    shell?: PhoneShell
  }
}

export const shell = new PhoneShell()
window.shell = shell

/*
 * Finds the program that the browser tests run in, or fails with advice on how to provide one.
 * Where it may, it installs Chromium and then looks a second time.
 */
import { spawnSync } from 'node:child_process'
import { existsSync } from 'node:fs'
import { delimiter, join } from 'node:path'

const programs = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable']

/**
 * CHROMIUM_PATH wins and is taken without a check that it exists; an empty one counts as unset.
 */
const look = () =>
  process.env.CHROMIUM_PATH ||
  (process.env.PATH ?? '')
    .split(delimiter)
    .flatMap(folder => programs.map(program => join(folder, program)))
    .find(existsSync)

/** The path of Chromium or Chrome. On Debian, it is installed if root runs the tests. */
export function findChromium(): string {
  let path = look()
  if (!path && existsSync('/etc/debian_version') && process.getuid?.() === 0) {
    console.log('Installing Chromium for the browser tests')
    spawnSync('apt-get update -qq && apt-get install -y -qq chromium', {
      shell: true,
      stdio: ['ignore', 'ignore', 'inherit'],
    })
    // The result of the installation is not examined: if it failed, nothing is found here and the
    // error below follows.
    path = look()
  }
  if (path) return path
  throw new Error('The browser tests need Chromium or Chrome: install it, or name its program in CHROMIUM_PATH.')
}

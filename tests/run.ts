import { exec } from 'node:child_process'
import { promisify } from 'node:util'

/** Runs a command as from a terminal: the test runner's own environment would change what is built. */
export async function run(command: string) {
  const { NODE_ENV, TEST, VITEST, ...env } = process.env
  await promisify(exec)(command, { env })
}

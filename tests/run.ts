import { exec } from 'node:child_process'
import { promisify } from 'node:util'

/** Runs a command as in a terminal: the environment of the test runner would change the build. */
export async function run(command: string) {
  const { NODE_ENV, TEST, VITEST, ...env } = process.env
  await promisify(exec)(command, { env })
}

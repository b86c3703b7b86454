import { AsyncLocalStorage } from 'node:async_hooks'
import { type Application, keepApplicationIn } from '@/core/application'

interface Own {
  application?: Application
  isOver?: boolean
}

/** Each test has its own application, as each page on the server does. All test files of a worker share this module. */
const applications = new AsyncLocalStorage<Own>()
keepApplicationIn(applications)

/**
 * Runs a test. Calls that it leaves running still find its application, not that of the next test, and their answers
 * never arrive.
 */
export async function withOwnApplication(runTest: () => Promise<void>) {
  const own: Own = {}
  await applications.run(own, runTest)
  own.isOver = true
}

const { fetch } = globalThis
globalThis.fetch = async (...request) => {
  const own = applications.getStore()
  const answer = await fetch(...request)
  return own?.isOver ? new Promise(() => {}) : answer
}

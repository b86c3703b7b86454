import { AsyncLocalStorage } from 'node:async_hooks'
import { type Application, keepApplicationIn } from '@/core/application'

/** Each test has its own application, as each page on the server does. All test files of a worker share this one file. */
const applications = new AsyncLocalStorage<{ application?: Application }>()
keepApplicationIn(applications)

/** What the test leaves running goes on in its own application, not in the next test's. */
export const withOwnApplication = (runTest: () => Promise<void>) => applications.run({}, runTest)

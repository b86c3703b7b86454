import type { Reporter } from 'vitest/node'

/**
 * Prints at the end of a run which tests have failed, which have passed only in a retry, and a plain result that other
 * programs can read.
 */
export default class implements Reporter {
  onTestRunEnd: Reporter['onTestRunEnd'] = files => {
    const count = { passed: 0, failed: 0, skipped: 0, pending: 0 }
    const tell = (what: string, { relativeModuleId }: (typeof files)[number], name = '') =>
      console.log(what, relativeModuleId, name)
    for (const file of files) {
      const tests = [...file.children.allTests()]
      for (const test of tests) {
        const { state } = test.result()
        count[state]++
        if (state === 'failed') tell('Failed:', file, test.fullName)
        else if (test.diagnostic()?.flaky) tell('Passed at a later try:', file, test.fullName)
      }
      // If a test file could not be read, it has no tests.
      if (!tests.length && !file.ok()) {
        count.failed++
        tell('Failed:', file)
      }
    }
    console.log(`${count.passed} passed, ${count.failed} failed`)
  }
}

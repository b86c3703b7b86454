import type { Reporter } from 'vitest/node'

/** Ends each run with what failed, what passed at a later try only, and the plain result, which other programs read. */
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
      // A file that could not be read has no tests.
      if (!tests.length && !file.ok()) {
        count.failed++
        tell('Failed:', file)
      }
    }
    console.log(`${count.passed} passed, ${count.failed} failed`)
  }
}

import type { Reporter } from 'vitest/node'

/** Ends each run with its plain result, which other programs read. */
export default class implements Reporter {
  onTestRunEnd: Reporter['onTestRunEnd'] = files => {
    const count = { passed: 0, failed: 0, skipped: 0, pending: 0 }
    for (const file of files) {
      const tests = [...file.children.allTests()]
      for (const test of tests) count[test.result().state]++
      // A file that could not be read has no tests.
      if (!tests.length && !file.ok()) count.failed++
    }
    console.log(`${count.passed} passed, ${count.failed} failed`)
  }
}

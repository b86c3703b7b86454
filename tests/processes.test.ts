/*
 * Starts the built server as separate processes and looks at how they live and end: after a
 * failure, without a reader for the log, on a signal and with a taken port. `startShop` returns
 * when three processes have reported and one call is waiting in the storefront, so the tests can
 * act while an answer is still owed. What the processes print is gathered in one text, from which
 * `findProcesses` reads their ids.
 */
import { spawn } from 'node:child_process'
import { once } from 'node:events'
import { cpSync, mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { text } from 'node:stream/consumers'
import { afterAll, beforeAll, expect, inject, onTestFinished, test } from 'vitest'
import { controls } from '../sample/controls'
import { findFreePort } from './startSite'

/** Runs in each process: prints its id, and lets a test make it fail. */
const inEachProcess = `console.log('process ' + process.pid)
process.on('SIGUSR2', () => { throw new Error('unforeseen') })`

/** A copy of the build, to show that it runs without the folder in which it was made. */
const folder = mkdtempSync(join(tmpdir(), 'shop-'))
beforeAll(() => cpSync('dist', folder, { recursive: true }))
afterAll(() => rmSync(folder, { recursive: true }))

/** Starts the built shop with two processes, and a call that the storefront answers late. */
async function startShop() {
  const storefrontUrl = `${inject('storefrontUrl')}/~${crypto.randomUUID()}`
  const port = await findFreePort()
  const start = () =>
    spawn(
      process.execPath,
      ['--import', `data:text/javascript,${encodeURIComponent(inEachProcess)}`, join(folder, 'server/main.js')],
      {
        env: { ...process.env, HOST: '127.0.0.1', PORT: String(port), STOREFRONT_URL: storefrontUrl, PROCESSES: '2' },
        stdio: ['ignore', 'pipe', 'pipe'],
      },
    )
  const shop = start()
  onTestFinished(() => void shop.kill('SIGKILL'))
  let output = ''
  shop.stdout.on('data', part => {
    output += part
  })
  const findProcesses = () => Array.from(output.matchAll(/^process (\d+)$/gm), ([, id]) => Number(id))
  // One process that starts the others, and the two of PROCESSES. Ids of ended processes stay in
  // the output, so two replacements later make it 5.
  await expect.poll(findProcesses).toHaveLength(3)
  await expect.poll(() => output).toContain('is open')

  const ask = (path: string, request?: RequestInit) =>
    fetch(`http://127.0.0.1:${port}${path}`, request).then(({ status }) => status)
  const storefront = controls(storefrontUrl)
  await storefront.addFault({ path: '/es/cities', do: 'delay', ms: 1_000 })
  const call = ask('/es/cities')
  // Until the storefront has the call, it might not have left the shop, and a test would interrupt
  // nothing.
  await expect.poll(() => storefront.getCalls('/es/cities')).toHaveLength(1)
  // `call` is still pending. Inside an object it stays so; returned by itself, it would be awaited
  // by the async function.
  return { shop, start, ask, call, findProcesses, readOutput: () => output }
}

test('processes that fail let their last answers out, and others take their places', async () => {
  const { ask, call, findProcesses, readOutput } = await startShop()
  // The first id belongs to the process that starts the others; it is spared.
  const [, ...answering] = findProcesses()
  for (const id of answering) process.kill(id, 'SIGUSR2')
  expect(await call).toBe(200)
  await expect.poll(findProcesses).toHaveLength(5)
  await expect.poll(() => ask('/version').catch(() => 0)).toBe(200)
  expect(readOutput()).toContain('"message":"unforeseen"')
})

test('the shop goes on when nobody takes its log any more', async () => {
  const { shop, ask, call, findProcesses } = await startShop()
  // Closes the reading end of the pipe, so later writes to the log fail.
  shop.stdout.destroy()
  await call
  const report = () => ask('/logger', { method: 'POST', headers: { 'content-type': 'application/json' }, body: '{}' })
  for (let times = 0; times < 10; times++) expect(await report()).toBe(204)
  // Signal 0 is not delivered. It asks whether the process exists, and `kill` throws ESRCH if not.
  for (const id of findProcesses()) expect(process.kill(id, 0)).toBe(true)
})

test('all processes end together: with their last answers, or because the port is taken', async () => {
  const { shop, start, call, findProcesses } = await startShop()
  const second = start()
  // Both are listened for at once: the exit could otherwise pass while the text is still being
  // read.
  const [complaint, [code]] = await Promise.all([text(second.stderr), once(second, 'exit')])
  expect([code, complaint]).toEqual([1, expect.stringMatching(/^PORT is \d+; expected: a port that is free\n$/)])

  shop.kill('SIGTERM')
  expect(await call).toBe(200)
  expect(await once(shop, 'exit')).toEqual([0, null])
  for (const id of findProcesses()) expect(() => process.kill(id, 0)).toThrow('ESRCH')
})

/**
 * Measures how fast the built server renders pages, and how much memory it uses over time. `npm run bench -- /catalog
 * /spb` asks for these pages in turn; without paths, for the home page.
 */
import { fork } from 'node:child_process'
import { once } from 'node:events'
import { Agent, get } from 'node:http'
import { runnerImport } from 'vite'

const paths = process.argv.length > 2 ? process.argv.slice(2) : ['/']
const port = 3900

const { startStorefront } = (await runnerImport('./sample/startStorefront.ts', { resolve: { tsconfigPaths: true } }))
  .module
const storefront = await startStorefront()
/**
 * Runs in the server's own process. Garbage is collected first, so the number counts only what is
 * still referenced, in units of 2 ** 20 bytes.
 */
const tellMemory = `process.on('message', () => { gc(); process.send(process.memoryUsage().heapUsed / 2 ** 20) })`
const site = fork('dist/server/main.js', {
  execArgv: ['--expose-gc', '--import', `data:text/javascript,${encodeURIComponent(tellMemory)}`],
  env: { ...process.env, HOST: '127.0.0.1', PORT: port, STOREFRONT_URL: storefront.url, PROCESSES: 1 },
  stdio: ['ignore', 'pipe', 'inherit', 'ipc'],
})
// A server that fails takes the benchmark down with it. When a signal ends it, as `site.kill()`
// does below, `code` is null and nothing happens here.
site.on('exit', code => code && process.exit(code))
// The first output is taken as the sign that the server answers. After that the output has to be
// drained, or a full pipe could hold the server up.
await once(site.stdout, 'data')
site.stdout.resume()

const agent = new Agent({ keepAlive: true })
let count = 0

/** Asks for a page, and gives the milliseconds until all of it has arrived. */
async function askForPage() {
  const path = paths[count++ % paths.length]
  const start = performance.now()
  const request = get({ host: '127.0.0.1', port, path, agent, headers: { 'accept-encoding': 'br' } })
  const [answer] = await once(request, 'response')
  if (answer.statusCode !== 200) throw new Error(`${path} answered ${answer.statusCode}`)
  // The body is thrown away, but it has to be read: otherwise `end` never comes and the connection
  // isn't free for the next page.
  await once(answer.resume(), 'end')
  return performance.now() - start
}

/**
 * Asks with eight loops at a time and gives the pages per second. `total` includes the pages of
 * earlier calls: after 1,000 pages, `askUntil(10_000)` asks for 9,000 more. `askForPage` raises
 * `count` before it first waits, so the loops together don't overshoot.
 */
async function askUntil(total) {
  const start = performance.now()
  const before = count
  const askOn = async () => {
    while (count < total) await askForPage()
  }
  await Promise.all(Array.from({ length: 8 }, askOn))
  return ((count - before) / (performance.now() - start)) * 1000
}

async function readMemory() {
  site.send('memory')
  return (await once(site, 'message'))[0]
}

console.log('Asking for 10,000 pages, which takes some minutes')
await askUntil(700)
/**
 * The first 700 pages only warm the server up. The next 300 are timed one by one, so after
 * sorting, index 150 is the middle and 285 is 95% of 300.
 */
const times = []
while (count < 1_000) times.push(await askForPage())
times.sort((a, b) => a - b)
const early = await readMemory()
const pagesPerSecond = await askUntil(10_000)
const late = await readMemory()

console.log(`${Math.round(pagesPerSecond)} pages a second in one process, eight at a time`)
console.log(`${times[150].toFixed(1)} ms for one page alone; 19 of 20 take at most ${times[285].toFixed(1)} ms`)
console.log(`${early.toFixed(1)} MB in use after 1,000 pages, ${late.toFixed(1)} MB after 10,000`)
// With 50 MB early, more than 55 MB late counts as a failure. Setting `exitCode` instead of
// exiting lets the clean-up below still run.
if (late > early * 1.1) {
  console.error('The server keeps something of the pages that it has rendered')
  process.exitCode = 1
}

site.kill()
agent.destroy()
await storefront.close()

// @vitest-environment node
import { once } from 'node:events'
import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs'
import {
  Agent,
  createServer as createHttpServer,
  type IncomingHttpHeaders,
  type RequestListener,
  request,
  type ServerResponse,
} from 'node:http'
import { type AddressInfo, connect, type Socket } from 'node:net'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { PassThrough } from 'node:stream'
import { text } from 'node:stream/consumers'
import { brotliCompressSync } from 'node:zlib'
import type { FastifyInstance } from 'fastify'
import { afterAll, afterEach, beforeAll, expect, inject, onTestFinished, test, vi } from 'vitest'
import { controls } from '../sample/controls'
import { readServerConfig } from './config'
import { createServer, type ServerOptions } from './createServer'
import { reportPages, writeTo } from './log'
import { safeLocation } from './redirects'

/** A client's build as small as can be. */
const clientFiles = {
  'index.html': `<!doctype html><html lang="ru"><head><script type="module" crossorigin src="/assets/index-a1.js"></script>
    </head><body><div id="app"></div></body></html>`,
  'manifest.json': JSON.stringify({
    'index.html': { file: 'assets/index-a1.js' },
    'src/app/layouts/DefaultLayout.vue': {
      file: 'assets/DefaultLayout-b2.js',
      css: ['assets/DefaultLayout-c3.css'],
      imports: ['index.html'],
    },
  }),
  'styles.json': JSON.stringify({
    files: { 'assets/DefaultLayout-c3.css': { s1: 'main{color:red}', s2: `dialog{${'color:blue;'.repeat(2000)}}` } },
    of: { 'src/app/layouts/DefaultLayout.vue': ['s1'] },
  }),
  'assets/DefaultLayout-c3.css': 'main{color:red}',
  'assets/index-a1.js': 'start()',
  'assets/index-a1.js.br': brotliCompressSync('start()'),
  'assets/0a1b2c3d4e.js': 'open()',
  'service-worker.js': 'self.skipWaiting()',
  'logo.png': 'PNG',
  '.well-known/apple-app-site-association': '{}',
}
/**
 * Made while the module loads, so the path is known before a test passes it to createServer. The
 * servers of this file share the folder, and what a test adds stays there until the end.
 */
const clientFolder = mkdtempSync(join(tmpdir(), 'client-'))
beforeAll(() => {
  // Both folders come first, since writeFileSync makes no missing parents.
  for (const name of ['assets', '.well-known']) mkdirSync(join(clientFolder, name))
  for (const [name, content] of Object.entries(clientFiles)) writeFileSync(join(clientFolder, name), content)
})
afterAll(() => rmSync(clientFolder, { recursive: true }))

/**
 * The server that start made last. ask reads its port from here, so a second start within a test
 * sends the later requests to the new server.
 */
let server: FastifyInstance | undefined
let lines: string[] = []
/**
 * Raw connections that tests leave open on purpose, half sent or unread.
 */
let senders: Socket[] = []
afterEach(async () => {
  // Senders go before the server closes: it waits for answers on their way, and these would hold
  // it up.
  for (const sender of senders) sender.destroy()
  await server?.close()
  lines = []
  senders = []
})

/**
 * The shop's name becomes part of the storefront's address, and the returned controls work on that
 * same address, so calls and faults of one test stay apart from those of others. Options are
 * spread last and win over the defaults. With another storefrontUrl the returned controls still
 * point at the sample.
 */
async function start(shop: string, options: Partial<ServerOptions> = {}) {
  const storefrontUrl = `${inject('storefrontUrl')}/~server-${shop}`
  server = createServer({
    // The first page waits for its code to be compiled.
    ...readServerConfig({ RENDER_TIMEOUT: '20000' }),
    storefrontUrl,
    clientFolder,
    // Looks up lines at each call, so a server that writes late adds to the array of the test then
    // running.
    writeLog: line => lines.push(line),
    ...options,
  })
  // Port 0 lets the system pick a free one; ask reads it back from the listening server.
  await server.listen({ host: '127.0.0.1', port: 0 })
  return controls(storefrontUrl)
}

/** Asks with the path and the headers exactly as given. */
async function ask(
  path: string,
  { method = 'GET', headers = {} as IncomingHttpHeaders, body = '', agent = false as Agent | false } = {},
) {
  const { port } = server!.server.address() as AddressInfo
  return new Promise<{ status: number; headers: IncomingHttpHeaders; body: string }>((resolve, reject) => {
    // Node's own request sends dot segments and headers such as host untouched, where fetch would
    // resolve /assets/../manifest.json before sending it. Without an agent each call gets a
    // connection of its own; tests that need connections kept open pass one. The promise resolves
    // only once the body has been read to its end.
    request({ host: '127.0.0.1', port, path, method, headers, agent }, async answer =>
      resolve({ status: answer.statusCode!, headers: answer.headers, body: await text(answer) }),
    )
      .on('error', reject)
      .end(body)
  })
}

// The manifest and the styles do lie in the client folder, yet get the 404 of a missing file,
// while a way out of /assets gets 403. %E0%A4%A breaks off in the middle of an escape and can't be
// decoded. The anchored patterns show that nothing but the short text is sent.
test.for([
  ['/', 200, /<div id="app">.+<script nonce="[\w+/=]+">window.__INITIAL_STATE__=\{.*"isRendered":true/s],
  ['/no/such/page', 404, /<div id="app">.+/],
  ['/assets/missing.js', 404, /^Not Found$/],
  ['/favicon.ico', 404, /^Not Found$/],
  ['/manifest.json', 404, /^Not Found$/],
  ['/styles.json', 404, /^Not Found$/],
  ['/assets/../manifest.json', 403, /^Forbidden$/],
  ['/assets/%2e%2e%2fmanifest.json', 403, /^Forbidden$/],
  ['/%E0%A4%A', 400, /^Bad Request$/],
  [`/search?q=${'a'.repeat(4_000)}`, 414, /^URI Too Long$/],
] as const)('%s answers %i', async ([path, status, body]) => {
  await start('answers')
  const answer = await ask(path)
  expect(answer.status).toBe(status)
  expect(answer.body).toMatch(body)
})

test('requests of other kinds get answers of their own', async () => {
  await start('kinds')
  const page = await ask('/')
  const head = await ask('/', { method: 'HEAD' })
  expect(head).toMatchObject({ status: 200, body: '', headers: { 'content-type': page.headers['content-type'] } })
  expect(await ask('/', { method: 'POST', body: 'x' })).toMatchObject({ status: 405, headers: { allow: 'GET, HEAD' } })
  expect(await ask('/', { method: 'PROPFIND' })).toMatchObject({ status: 405 })
  expect(await ask('/', { headers: { cookie: 'a'.repeat(70_000) } })).toMatchObject({ status: 431 })
  // Bodies that nobody needs, and those of unknown length, aren't waited for.
  expect(await ask('/', { method: 'POST', headers: { 'content-length': '9' } })).toMatchObject({ status: 405 })
  expect(await ask('/api/cart', { method: 'POST', headers: { 'transfer-encoding': 'chunked' } })).toMatchObject({
    status: 411,
  })
})

test('a page carries the files of its screen and admits one inline script', async () => {
  await start('page', { externalMetaTags: { domainSecurity: { name: 'p:domain_verify', content: 'a"b' } } })
  // The q=0 refuses gzip, so the page comes as plain text, which ask needs because it decompresses
  // nothing.
  const { headers, body } = await ask('/', {
    headers: { 'accept-encoding': 'gzip;q=0', 'user-agent': 'Mozilla/5.0 Gecko/20100101 Firefox/150.0' },
  })
  expect(body).toContain('"currentBrowser":"firefox"') // timings name it
  // The styles split this CSS file into s1 and s2, and the layout names s1 alone. The closing tag
  // right behind it shows that the 22,000 characters of s2 aren't in the same element.
  expect(body).toContain('<style>main{color:red}</style>')
  // Two pieces mean that the name occurs exactly once. The quote belongs to what is searched for,
  // so the template's own "/assets/index-a1.js", with its slash, doesn't count.
  for (const file of ['DefaultLayout-b2.js', 'index-a1.js']) expect(body.split(`"assets/${file}"`)).toHaveLength(2)
  // The quote inside the value is escaped, or it would end the attribute early.
  expect(body).toContain('<meta name="p:domain_verify" content="a&#34;b">')
  const { version } = JSON.parse((await ask('/version')).body)
  expect(body).toContain(`"currentVersion":"${version}"`)

  const nonce = /<script nonce="(.+?)">/.exec(body)![1]
  // The nonce is appended behind the scripts of foreignHosts and the trackers' hosts, so this
  // exact text holds only while both are empty.
  expect(headers['content-security-policy']).toContain(`script-src 'self' 'nonce-${nonce}';`)
  // A second page must get a nonce of its own; a repeated one would admit scripts carried over
  // from an earlier answer.
  expect((await ask('/')).body).not.toContain(nonce)
  expect(headers).toMatchObject({ 'cache-control': 'private, no-cache', 'x-content-type-options': 'nosniff' })
  // The header depends on a base address that starts with https:, which the default one of these
  // tests doesn't.
  expect(headers).not.toHaveProperty('strict-transport-security')
  expect(headers).not.toHaveProperty('content-encoding')
})

test('a page knows the trackers of the settings and admits their hosts, and no others', async () => {
  const trackers = { gtm: { script: 'https://tags.example/gtm.js', hosts: ['https://count.example'] } }
  await start('trackers', { trackers: readServerConfig({ TRACKERS: JSON.stringify(trackers) }).trackers })
  const { headers, body } = await ask('/')
  expect(body).toContain(`"trackers":${JSON.stringify(trackers)}`)
  for (const directive of ['script-src', 'img-src', 'connect-src']) {
    expect(headers['content-security-policy']).toMatch(
      new RegExp(`${directive} [^;]*https://tags.example https://count.example`),
    )
  }
  await start('no-trackers')
  expect((await ask('/')).headers['content-security-policy']).not.toContain('.example')
})

test('pages ask for what the storefront names as it likes, and show what its content hosts have', async () => {
  const { storefrontNames, contentHosts } = readServerConfig({
    STOREFRONT_NAMES: '{"header":"site/links","homepage":"site/home"}',
    CONTENT_HOSTS: 'cdn.example, видео.example',
  })
  const shop = await start('names', { storefrontNames, contentHosts })
  const { headers } = await ask('/')
  expect(await shop.getCalls('/es/cms-block/identifier/site/links')).toHaveLength(1)
  const settings = await shop.getCalls('/elastic/configs/load-configs')
  expect(settings.map(({ body }) => body)).toContainEqual(expect.objectContaining({ path: 'site/home' }))
  for (const directive of ['img-src', 'media-src', 'frame-src']) {
    expect(headers['content-security-policy']).toMatch(
      new RegExp(`${directive} [^;]*https://cdn.example https://\\*.cdn.example https://xn--b1aedk6a.example`),
    )
  }
})

test('a site with a certificate asks browsers to keep to it', async () => {
  await start('secure', { siteOrigin: 'https://shop.example' })
  // The eight digits are 31536000 seconds, which is 365 days.
  expect((await ask('/version')).headers['strict-transport-security']).toMatch(/^max-age=\d{8}$/)
})

// 31536000 seconds are 365 days, 604800 are seven and 86400 are one. With no-cache a browser may
// store the service worker but has to ask again before using it, so a new release isn't held back
// by an old copy.
test.for([
  ['/assets/0a1b2c3d4e.js', 'public, max-age=31536000, immutable'],
  ['/service-worker.js', 'no-cache'],
  ['/logo.png', 'public, max-age=604800'],
  ['/.well-known/apple-app-site-association', 'public, max-age=86400'],
])('%s may be kept: %s', async ([path, life]) => {
  await start('files')
  expect(await ask(path)).toMatchObject({ status: 200, headers: { 'cache-control': life } })
})

test('files of the next release are there as soon as they are copied', async () => {
  await start('release')
  // Written after the server has started, so a list of files read once at the start would miss it.
  // The query in the request must affect neither the lookup nor the cache header.
  writeFileSync(join(clientFolder, 'assets/ffffffffff.js'), 'next()')
  const { status, headers, body } = await ask('/assets/ffffffffff.js?v=1')
  expect([status, body]).toEqual([200, 'next()'])
  expect(headers['cache-control']).toContain('immutable')
})

test('files and pages come compressed to those who can read them', async () => {
  await start('compressed')
  const { port } = server!.server.address() as AddressInfo
  for (const [path, content] of [
    ['/assets/index-a1.js', /^start\(\)$/],
    ['/', /<div id="app">/],
  ] as const) {
    // Unlike ask, fetch decompresses the body by its content-encoding, so the text can be compared
    // as it is. The script has a .br file beside it in the folder; the page has none and is
    // compressed when it is made.
    const answer = await fetch(`http://127.0.0.1:${port}${path}`, { headers: { 'accept-encoding': 'gzip, br' } })
    expect(answer.headers.get('content-encoding')).toBe('br')
    expect(await answer.text()).toMatch(content)
  }
})

test('calls reach the storefront with the address of the customer and of the shop', async () => {
  const shop = await start('calls')
  const claims = {
    host: 'evil.example',
    'x-original-host': 'evil.example',
    x_forwarded_host: 'evil.example',
    'true-client-ip': '6.6.6.6',
    'cf-connecting-ip': '6.6.6.6',
    'x-forwarded-host': 'evil.example',
    'x-forwarded-for': '6.6.6.6',
    'x-real-ip': '6.6.6.6',
    'x-forwarded-port': '6666',
    'x-original-url': '/evil',
    'x-http-method-override': 'EVIL',
    'x-method-override': 'EVIL',
    'forwarded-for': '6.6.6.6',
    'x-originating-ip': '6.6.6.6',
    'x-remote-addr': '6.6.6.6',
    'x-remote-ip': '6.6.6.6',
    forwarded: 'for=6.6.6.6',
    proxy: 'evil.example',
  }
  const answer = await ask('/es/cities?device=phone', { headers: claims })
  expect(JSON.parse(answer.body).result).toHaveLength(6)
  // The request line holds a full address with a foreign host; only its path may count.
  await ask('HTTP://evil.example/mobile-api/ext/bx-addresses/nearest-city', {
    method: 'POST',
    headers: { 'content-type': 'application/json', authorization: 'Bearer token' },
    body: '{"query":"Казань"}',
  })
  const calls = await shop.getCalls()
  expect(JSON.stringify(calls)).not.toMatch(/6\.6\.6\.6|6666|evil/i)
  // Arrays must match in length too, so the storefront got exactly these two calls, in this order.
  // The forwarded address is that of the connection itself, and the customer's authorization
  // passes unchanged.
  expect(calls).toMatchObject([
    {
      path: '/es/cities',
      query: { device: 'phone' },
      headers: { 'x-forwarded-for': '127.0.0.1', 'x-forwarded-host': 'localhost:3000' },
    },
    {
      method: 'POST',
      path: '/mobile-api/ext/bx-addresses/nearest-city',
      headers: { authorization: 'Bearer token' },
      body: { query: 'Казань' },
    },
  ])
})

test('pages share what the search index says for their city', async () => {
  const shop = await start('shared')
  // Asked at the same time, so the two pages of Kazan share an answer that may still be on its
  // way. Three pages thus make two calls, one for each city; the ids are sorted because either
  // city may come first.
  await Promise.all(['/kazan/brands', '/kazan/brands', '/spb/brands'].map(path => ask(path)))
  const calls = await shop.getCalls('/es/cms-block/identifier/vl_header')
  expect(calls.map(({ headers }) => headers['x-city-id']).sort()).toEqual(['3', '5'])
})

test('no call leaves the paths that are open', async () => {
  const shop = await start('paths')
  // Read leniently, each of these climbs out of /api to /test/calls: with plain dots, escaped
  // dots, an escaped backslash, or a semicolon behind the dots. The empty list of calls shows that
  // they are refused before anything is sent.
  for (const path of ['/api/../test/calls', '/api/%2e%2e/test/calls', '/api/..%5ctest/calls', '/api/..;/test/calls']) {
    expect(await ask(path)).toMatchObject({ status: 400 })
  }
  expect(await shop.getCalls()).toEqual([])
})

test('an error page of the storefront becomes a text for customers', async () => {
  const shop = await start('errors')
  await shop.addFault({ path: '/api/', do: 'fail', status: 502, body: '<html>nginx/1.2.3</html>' })
  const answer = await ask('/api/user/me')
  // The status survives, but the body is replaced as a whole, so nothing of the gateway's own page
  // reaches a customer.
  expect(answer.status).toBe(502)
  expect(JSON.parse(answer.body)).toEqual({ result: { error: 'Извините, сервис временно недоступен' }, code: 502 })
})

/** A storefront that does what the sample never does. */
async function startOddStorefront(listener: RequestListener) {
  const storefront = createHttpServer(listener).listen(0, '127.0.0.1')
  await once(storefront, 'listening')
  // close alone waits for open connections, and the tests leave many answers hanging, so these are
  // cut off as well.
  onTestFinished(() => {
    storefront.close()
    storefront.closeAllConnections()
  })
  const { port } = storefront.address() as AddressInfo
  await start('odd', { storefrontUrl: `http://127.0.0.1:${port}` })
}

// The listener writes to the bare socket, because Node's own server wouldn't send such answers. Of
// two locations the first one counts, and a length of 1 cuts "ok" to "o". A control character in a
// header, a status of 600 and an upgrade nobody asked for can't be passed on and become 502.
test.for([
  ['302 Found', ['location: /one', 'location: /two'], { status: 302, headers: { location: '/one' } }],
  ['200 OK', ['trailer: x-sum', 'content-length: 2'], { status: 200, body: 'ok' }],
  ['200 OK', ['content-length: 1'], { status: 200, body: 'o' }],
  ['200 OK', ['x-name: \u007f'], { status: 502 }],
  ['600 Unheard Of', [], { status: 502 }],
  ['101 Switching Protocols', ['upgrade: websocket', 'connection: upgrade'], { status: 502 }],
] as const)('an answer "%s" with %j does the server no harm', async ([status, headers, expected]) => {
  await startOddStorefront(({ socket }) => socket.end([`HTTP/1.1 ${status}`, ...headers, '', 'ok'].join('\r\n')))
  expect(await ask('/api/odd')).toMatchObject(expected)
  // Shows that the process still serves after the odd answer.
  expect(await ask('/version')).toMatchObject({ status: 200 })
})

test('calls that hang hold up no others, and end when their customers leave; an order goes on', async () => {
  const hanging = new Set<string>()
  await startOddStorefront((call, answer) => {
    // Answered at once, as proof that a new call gets through while the others hang.
    if (call.url === '/api/cart') return answer.end('cart')
    call.resume()
    hanging.add(call.url!)
    answer.on('close', () => hanging.delete(call.url!))
  })
  const { port } = server!.server.address() as AddressInfo
  // Without an agent each call has its own connection, so destroying one ends that call alone. The
  // errors this causes are expected and ignored.
  const begin = (method: string, path: string, headers = {}) =>
    request({ host: '127.0.0.1', port, method, path, headers, agent: false }).on('error', () => {})
  const order = begin('POST', '/api/order').end('{}')
  // Announces 900,000 bytes and sends 300,000, so this body is still incomplete when its customer
  // leaves.
  const upload = begin('POST', '/api/upload', { 'content-length': 900_000 })
  upload.write('x'.repeat(300_000))
  const others = Array.from({ length: 300 }, (_, number) => begin('GET', `/api/${number}`).end())
  // The order, the upload and the 300 others, with none waiting for another to finish.
  await expect.poll(() => hanging.size).toBe(302)
  expect(await ask('/api/cart')).toMatchObject({ body: 'cart' })

  for (const call of [order, upload, ...others]) call.destroy()
  // An address leaves the set when its connection to the storefront closes. The order stays
  // because its body had arrived whole, and the storefront may already be acting on it; the
  // half-sent upload and the plain reads are dropped.
  await expect.poll(() => [...hanging]).toEqual(['/api/order'])
})

test('calls that wait behind others end with their connection, and too many end it', async () => {
  const hanging = new Set<string>()
  await startOddStorefront((call, answer) => {
    hanging.add(call.url!)
    answer.on('close', () => hanging.delete(call.url!))
  })
  const { port } = server!.server.address() as AddressInfo
  function send(count: number) {
    const sender = connect(port, '127.0.0.1').on('error', () => {})
    // The requests follow one another on a single connection without waiting for answers. HTTP/1.1
    // returns answers in order, so four of the five stand behind the first, yet their calls to the
    // storefront must end too.
    for (let call = 0; call < count; call++) sender.write(`GET /api/${call} HTTP/1.1\r\nhost: localhost\r\n\r\n`)
    return sender
  }
  const sender = send(5)
  await expect.poll(() => hanging.size).toBe(5)
  sender.destroy()
  await expect.poll(() => hanging.size).toBe(0)

  const greedy = send(3_000)
  // The test never closes this sender itself, so it is the server that ends the connection.
  await expect.poll(() => greedy.destroyed).toBe(true)
  await expect.poll(() => hanging.size).toBe(0)
})

test('who asks and leaves keeps no port of the server busy: the connection to the storefront is reset', async () => {
  const endings: unknown[] = []
  let isAsked = false
  await startOddStorefront(({ socket }) => {
    isAsked = true
    // A reset arrives here as an error with a code, an orderly close as an end. After an orderly
    // close the side that began it keeps its port waiting for a while, so many customers who leave
    // could use up the ports; a reset frees them at once.
    socket.on('error', ({ code }: NodeJS.ErrnoException) => endings.push(code)).on('end', () => endings.push('end'))
  })
  const { port } = server!.server.address() as AddressInfo
  const call = request({ host: '127.0.0.1', port, path: '/api/cart', agent: false }).on('error', () => {})
  call.end()
  // The customer may leave only after the storefront has been asked, or there would be no
  // connection to reset.
  await expect.poll(() => isAsked).toBe(true)
  call.destroy()
  await expect.poll(() => endings).toEqual(['ECONNRESET'])
})

test('who sends or reads slowly takes few of the connections to the storefront', async () => {
  const busy = new Set<string>()
  await startOddStorefront((call, answer) => {
    call.resume()
    busy.add(call.url!)
    answer.on('close', () => busy.delete(call.url!))
    // These 16 MiB are meant to exceed what the buffers on the way can hold, so the answer stays
    // open while the customer doesn't read.
    if (call.url!.startsWith('/media')) answer.end(Buffer.alloc(16 * 2 ** 20))
  })
  const { port } = server!.server.address() as AddressInfo
  async function send(count: number, begin: (number: number) => string) {
    for (let number = 0; number < count; number++) {
      const sender = connect(port, '127.0.0.1')
        .on('error', () => {})
        .pause()
      sender.write(begin(number))
      senders.push(sender)
      // Gives the event loop a turn after each sender, so the server meets them one by one and not
      // as a single burst.
      await new Promise(setImmediate)
    }
  }
  const upload = (path: string, body: string) =>
    `POST ${path} HTTP/1.1\r\nhost: localhost\r\ncontent-length: 900000\r\n\r\n${body}`

  await send(150, number => upload(`/api/begun/${number}`, '{'))
  await send(150, number => upload(`/api/photo/${number}`, 'x'.repeat(300_000)))
  // The last of 150 gets through although only 100 may stay, so newcomers take the place of
  // earlier slow ones instead of queueing behind them. Uploads with a single byte so far never
  // hold a connection: the storefront hasn't been asked for them.
  await expect.poll(() => busy).toContain('/api/photo/149')
  await expect.poll(() => busy.size).toBe(100)
  expect([...busy].filter(path => path.startsWith('/api/begun'))).toEqual([])

  await send(150, number => `GET /media/${number} HTTP/1.1\r\nhost: localhost\r\n\r\n`)
  await expect.poll(() => busy).toContain('/media/149')
  // Slow readers are held to the same 100, together with whatever is left of the uploads.
  await expect.poll(() => busy.size).toBe(100)
})

test('a body that comes byte by byte is passed on before it takes much memory', async () => {
  let isAsked = false
  await startOddStorefront(call => {
    isAsked = true
    call.resume()
  })
  const { port } = server!.server.address() as AddressInfo
  // Without delay the system doesn't gather the single bytes into larger packets, so they can
  // reach the server as many tiny pieces.
  const sender = connect(port, '127.0.0.1').setNoDelay()
  senders.push(sender)
  sender.write('POST /api/cart HTTP/1.1\r\nhost: localhost\r\ncontent-length: 9000\r\n\r\n')
  // 2,000 of the announced 9,000 bytes leave the body incomplete, so the storefront is asked only
  // if the server stops holding back and passes on what it has.
  for (let sent = 0; sent < 2_000; sent++) {
    sender.write('x')
    await new Promise(setImmediate)
  }
  await expect.poll(() => isAsked).toBe(true)
})

test('an office behind one address gets all its pictures, however slowly the storefront sends them', async () => {
  let begun: ServerResponse[] = []
  await startOddStorefront((_, answer) => {
    // The beginning goes out and the rest is held back until the test ends the answer: 40,000
    // bytes and the three of "end" make the 40,003 expected below.
    answer.write(Buffer.alloc(40_000))
    begun.push(answer)
  })
  const agent = new Agent({ keepAlive: true })
  onTestFinished(() => agent.destroy())
  // 150 pictures are more than the 100 connections left to slow customers, but these customers
  // read all they get, so none may be cut off. The second round runs over the connections the
  // agent has kept, and begun is emptied so that its count starts from zero.
  for (const _ of ['first page', 'second page']) {
    const pictures = Array.from({ length: 150 }, () => ask('/media/picture', { agent }))
    await expect.poll(() => begun.length).toBe(150)
    for (const answer of begun) answer.end('end')
    begun = []
    for (const { body } of await Promise.all(pictures)) expect(body).toHaveLength(40_003)
  }
})

test('without a storefront the app still arrives, and its calls fail in words', async () => {
  await start('down', { storefrontUrl: 'http://127.0.0.1:9' })
  const { status, body } = await ask('/')
  expect(status).toBe(200)
  expect(body).toContain('window.__INITIAL_STATE__=')
  // The state is there but not marked as rendered, which leaves the drawing of the page to the
  // browser.
  expect(body).not.toContain('isRendered')
  expect(await ask('/api/user/me')).toMatchObject({ status: 502, body: expect.stringContaining('недоступен') })
})

test('while another server answers in place of the storefront, pages are left to the browser', async () => {
  const shop = await start('gateway')
  // A fault covers the paths that begin with its own, so this one catches each call to the shop.
  await shop.addFault({ path: '/', do: 'rubbish' })
  expect((await ask('/brands')).body).not.toContain('isRendered')
})

test('blocks of the frame cost no page, however they fail', async () => {
  const shop = await start('frame')
  const blocks = '/es/cms-block/identifier'
  await shop.addFault({ path: `${blocks}/vl_footer_menu`, do: 'fail' })
  await shop.addFault({ path: `${blocks}/footer_social_pwa`, do: 'lose' })
  // Thirty seconds outlast the twenty that start allows for rendering, so a page that waited for
  // this block would come without isRendered.
  await shop.addFault({ path: `${blocks}/footer_payments_pwa`, do: 'delay', ms: 30_000 })
  const { body } = await ask('/kazan/brands')
  expect(body).toContain('isRendered')
  expect(body).toContain('"vl_header":')
})

test('a page that takes too long is left to the browser; a search engine is to come again', async () => {
  // 100 ms against an answer delayed by 2,000, so rendering can't finish in time.
  const shop = await start('slow', { renderTimeout: 100 })
  await shop.addFault({ path: '/es/cms-page', do: 'delay', ms: 2_000 })
  const [{ status, body }, forSearch] = await Promise.all([
    ask('/about/unknown'),
    ask('/about/unknown', { headers: { 'user-agent': 'SearchBot/1.0' } }),
  ])
  expect(status).toBe(200)
  expect(body).toContain('<div id="app"></div>')
  expect(body).toContain('"prefix_url":"spb"')
  expect(body).not.toContain('isRendered')
  // A browser can finish the page itself, so it gets 200. A search engine might index the empty
  // one, so it is told to return in 60 seconds.
  expect(forSearch).toMatchObject({ status: 503, headers: { 'retry-after': '60' } })
  const reports = () => lines.filter(line => line.includes('"path":"/about/unknown"'))
  // Both requests gave up on the same path and are reported in one line with their number. It may
  // be written after the answers, hence the polling.
  await expect.poll(reports).toEqual([expect.stringContaining('"pages":2')])
})

test('a server that closes waits for the answers on their way, and for nobody else', async () => {
  const shop = await start('closing')
  await shop.addFault({ path: '/api/user/me', do: 'delay', ms: 1_000 })
  const { port } = server!.server.address() as AddressInfo
  const agent = new Agent({ keepAlive: true })
  onTestFinished(() => agent.destroy())
  await ask('/version', { agent })
  // Connects and never sends a request, so closing must not wait for it.
  const unused = connect(port, '127.0.0.1')
  const order = ask('/api/user/me', { agent })
  // The server may close only once the call has reached the shop; before that there would be no
  // answer on its way.
  await expect.poll(() => shop.getCalls('/api/user/me')).toHaveLength(1)

  const before = Date.now()
  await server!.close()
  expect(Date.now() - before).toBeLessThan(5_000)
  expect(unused.destroyed || unused.readableEnded).toBe(true)
  // The header tells the client not to send more over this kept connection.
  expect(await order).toMatchObject({ headers: { connection: 'close' } })
})

test.for<[string, string, IncomingHttpHeaders?]>([
  ['a path of slashes', `/about/unknown${'/'.repeat(3_900)}x`],
  ['a cookie without a value', '/about/unknown', { cookie: 'a'.repeat(60_000) }],
])('%s is read in no time, however long it is', async ([, path, headers]) => {
  await start('long')
  await ask('/about/unknown') // the first page waits for its code
  // Processor time of the whole process, the server included, in microseconds. Waiting doesn't
  // count, so a slow storefront can't fail the test, while a pattern that goes back over 3,900
  // slashes again and again would.
  const before = process.cpuUsage()
  await ask(path, { headers })
  const { user, system } = process.cpuUsage(before)
  expect((user + system) / 1000).toBeLessThan(400)
})

// City and query survive the move. A location that begins with two slashes, or a slash and a
// backslash, would be read by a browser as another host, so the leading ones shrink to one; a full
// address in the request line loses its host.
test.for([
  ['/services/discount?utm_source=mail', '/club?utm_source=mail'],
  ['/spb/services/discount/', '/spb/club'],
  ['//evil.example/catalog', '/evil.example/catalog'],
  ['http://evil.example/catalog', '/catalog'],
  ['//\\evil.example/', '/'],
])('%s has moved to %s', async ([path, target]) => {
  await start('moved')
  expect(await ask(path)).toMatchObject({ status: 301, headers: { location: target } })
})

// Browsers drop tabs and take a backslash for a slash, so /\t/evil.example would lead to another
// host as surely as //evil.example. In /.//evil.example the dot segment vanishes and leaves two
// slashes, which become one. Full addresses pass only if their origin is in the list.
test.for([
  ['/club?a=1#b', '/club?a=1#b'],
  ['/новинки', '/%D0%BD%D0%BE%D0%B2%D0%B8%D0%BD%D0%BA%D0%B8'],
  ['https://shop.example/club', 'https://shop.example/club'],
  ['//evil.example', '/'],
  ['/\\evil.example', '/'],
  ['/\t/evil.example', '/'],
  ['/.//evil.example', '/evil.example'],
  ['https://evil.example/', '/'],
  ['javascript:alert(1)', '/'],
])('a redirect to %s leads to %s', ([target, location]) => {
  expect(safeLocation(target, ['https://shop.example'])).toBe(location)
})

test('the log takes a record of the app as one harmless line', async () => {
  await start('log')
  const send = (body: string, type = 'application/json') =>
    ask('/logger?token=secret', { method: 'POST', headers: { 'content-type': type }, body })

  // Line breaks, a terminal escape, a control character, a line separator and a mark that reverses
  // text. In the log each must be escaped to printable ASCII, yet parse back to the same message.
  const message = 'one\ntwo\u001b[2J\u009b2J\u2028\u202e'
  expect(await send(JSON.stringify({ message }))).toMatchObject({ status: 204 })
  // A page that an earlier test gave up may still write something.
  const written = () => lines.filter(line => JSON.parse(line).record?.message === message)
  expect(written()).toEqual([expect.stringMatching(/^[\x20-\x7e]+\n$/)])

  expect(await send('{"message":')).toMatchObject({ status: 400 })
  expect(await send('["message"]')).toMatchObject({ status: 400 })
  // Well-formed JSON of some 60,000 characters, refused for its depth and not for its size, which
  // has a 413 of its own.
  expect(await send(`{"message":${'['.repeat(30_000)}${']'.repeat(30_000)}}`)).toMatchObject({ status: 400 })
  expect(await send('message', 'text/plain')).toMatchObject({ status: 415 })
  expect(await send(JSON.stringify({ message: 'x'.repeat(300_000) }))).toMatchObject({ status: 413 })
  expect(written()).toHaveLength(1)
  expect(lines.join()).not.toContain('xxx')
})

test('nobody fills the log: of one sender it takes few records, and the beginning of long ones', async () => {
  // Only setTimeout is replaced: requests run as usual, while the second by which the log counts
  // passes when the test says so.
  vi.useFakeTimers({ toFake: ['setTimeout'] })
  onTestFinished(() => void vi.useRealTimers())
  await start('flood')
  const record = { message: 'Ошибка', body: { product: 'x'.repeat(200_000) }, tags: ['basket'] }
  const send = () =>
    ask('/logger', { method: 'POST', headers: { 'content-type': 'application/json' }, body: JSON.stringify(record) })
  const written = () => lines.map(line => JSON.parse(line)).filter(({ record }) => record?.message === 'Ошибка')

  const answers = await Promise.all(Array.from({ length: 30 }, send))
  expect(new Set(answers.map(({ status }) => status))).toEqual(new Set([204]))
  // Of 30 records ten are written and 20 merely counted. The sender gets 204 for each and isn't
  // told the difference.
  expect(written()).toHaveLength(10)
  expect(written()[0].record).toEqual({
    message: 'Ошибка',
    tags: ['basket'],
    body: { beginning: expect.stringMatching(/^\{"product":"x{7000,8000}$/) },
  })
  record.body.product = '\u009b'.repeat(30_000)

  vi.advanceTimersByTime(1000)
  // When the second is over, a line gives the number left out, and the count starts anew, so the
  // next record is written again.
  expect(lines.join()).toContain('"records":20')
  await send()
  expect(written()).toHaveLength(11)
  expect(lines.at(-1)!.length).toBeLessThan(9_000)
})

test('pages that fail write little, whatever was asked and answered', async () => {
  const shop = await start('failing-pages')
  await shop.addFault({
    path: '/es/cms-page',
    do: 'fail',
    status: 400,
    body: { result: { error: 'x'.repeat(90_000) } },
  })
  await ask(`/about/${'y'.repeat(3_000)}`)

  await expect.poll(() => lines.join()).toContain('xxx')
  // The error of 90,000 characters and the path of 3,000 are both cut, though enough remains to
  // see what went wrong.
  expect(Math.max(...lines.map(line => line.length))).toBeLessThan(10_000)

  vi.useFakeTimers({ toFake: ['setTimeout'] })
  onTestFinished(() => void vi.useRealTimers())
  const written: string[] = []
  const report = reportPages<string>(2, (path, times) => written.push(`${path} ${times}`))
  // Each second brings 100 different errors, of which ten are written. "Nothing at /0" comes
  // twice, from /0 and from /, so it counts as one error with two occurrences under the path seen
  // first: "/0 2".
  for (const second of [1, 2]) {
    for (let number = 0; number < 100; number++) report(`Nothing at /${number}`, `/${number}`)
    report('Nothing at /0', '/')
    vi.advanceTimersByTime(1000)
    expect(written).toHaveLength(10 * second)
  }
  expect(written[0]).toBe('/0 2')
})

test('while the reader of the log hangs, records are lost before they fill the memory', async () => {
  const log = new PassThrough()
  const write = writeTo(log)
  // 50 MiB into a stream that nobody reads yet; less than 10 may be kept.
  for (let times = 0; times < 50; times++) write('x'.repeat(2 ** 20))
  const read = text(log)
  // Once the stream has drained, writing resumes. A line sent earlier could be lost like those
  // before it.
  await expect.poll(() => log.writableLength).toBe(0)
  write('and goes on')
  log.end()
  const written = await read
  expect(written.length).toBeLessThan(10 * 2 ** 20)
  expect(written.endsWith('xand goes on')).toBe(true)
})

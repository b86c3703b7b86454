/// <reference lib="webworker" />
export {} // makes this a module, so that `self` may be declared anew

declare const self: ServiceWorkerGlobalScope
/** The addresses of the build's scripts and styles, and a name that changes with them. */
declare const __FILES__: string[], __BUILD__: string

const files = __FILES__
/** The app without a page's content, which it prepares in the browser. */
const shell = '/index.html'

// A new version of this worker waits until all pages of the old one are closed: they still load the old build's files.
self.addEventListener('install', event => event.waitUntil(keepFiles()))

/**
 * Files load one after the other, to leave the connection free for the customer. An interrupted load goes on at the
 * next visit.
 */
async function keepFiles() {
  const cache = await caches.open(__BUILD__)
  if (!(await cache.match(shell))) await cache.put(shell, await loadShell())
  for (const file of files) {
    if (await cache.match(file)) continue
    // Most files are the same as in the last build, and are still in its cache.
    const kept = await caches.match(file)
    await (kept ? cache.put(file, kept) : cache.add(file))
  }
}

/**
 * The page has to name this build's files. During a release, some servers still send another build's page, whose files
 * would be missing offline.
 */
async function loadShell() {
  const answer = await fetch(shell)
  const text = await answer.clone().text()
  if (!files.every(file => text.includes(file))) throw new Error('The page is of another build')
  return answer
}

self.addEventListener('activate', event => event.waitUntil(Promise.all([forgetOldBuilds(), speedUpPages()])))

self.addEventListener('fetch', event => {
  if (event.request.mode === 'navigate') event.respondWith(openPage(event))
  else if (files.includes(new URL(event.request.url).pathname)) event.respondWith(openFile(event.request))
})

async function forgetOldBuilds() {
  const names = await caches.keys()
  await Promise.all(names.filter(name => name !== __BUILD__).map(name => caches.delete(name)))
}

/** Lets the browser ask for a page while this worker is still starting. */
const speedUpPages = () => self.registration.navigationPreload?.enable()

async function openPage({ request, preloadResponse }: FetchEvent): Promise<Response> {
  try {
    return (await preloadResponse) ?? (await fetch(request))
  } catch (error) {
    const kept = await caches.match(shell)
    if (kept) return kept
    throw error
  }
}

const openFile = async (request: Request) => (await caches.match(request, { ignoreVary: true })) ?? fetch(request)

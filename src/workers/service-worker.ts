/// <reference lib="webworker" />
export {} // makes this a module, so that `self` may be declared anew

declare const self: ServiceWorkerGlobalScope
/** The build's scripts and styles, and a name that changes with them. */
declare const __FILES__: string[], __BUILD__: string

const files = __FILES__
/** The app without a page: it prepares itself in the browser. */
const shell = '/index.html'

// A new version waits until the last page of the old one is closed: open pages still load the old one's files.
self.addEventListener('install', event => event.waitUntil(keepFiles()))

/** One after the other, so that the customer's taps find the line free. Who breaks off goes on at the next visit. */
async function keepFiles() {
  const cache = await caches.open(__BUILD__)
  if (!(await cache.match(shell))) await cache.put(shell, await loadShell())
  for (const file of files) {
    if (await cache.match(file)) continue
    // Most files are those of the last build, whose cache lasts longer than the browser's own.
    const kept = await caches.match(file)
    await (kept ? cache.put(file, kept) : cache.add(file))
  }
}

/** It names all files. That of another build, which some servers still have during a release, would find none offline. */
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

/** The browser asks for a page while this worker is still starting. */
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

/** How many turns of the event loop it takes to answer a call. */
const turnsOfCall = 10
/** Milliseconds after which the next page begins all the same: with very much to do, each turn takes long. */
const longestPause = 20

const begun: (() => void)[] = []
/** Pages that aren't begun, by who has asked for them. */
const asked = new Map<string, (() => void)[]>()
let isRunning = false

/**
 * On the server, before work on a page that takes milliseconds: waits until no other page is worked on. Calls and files
 * are answered between any two. Pages that are already begun come first, or the work on them might have been in vain.
 * For one that isn't, the customer's address is given: addresses take turns, so that nobody waits behind thousands of
 * pages that somebody else has asked for.
 */
export function onePageAtATime(address?: string): Promise<void> {
  return new Promise(resolve => {
    if (address === undefined) begun.unshift(resolve)
    else if (asked.has(address)) asked.get(address)!.push(resolve)
    else asked.set(address, [resolve])
    if (!isRunning) void run()
  })
}

async function run() {
  isRunning = true
  while (begun.length || asked.size) {
    const end = performance.now() + longestPause
    for (let turn = 0; turn < turnsOfCall && performance.now() < end; turn++) {
      await new Promise(resolve => setImmediate(resolve))
    }
    const next = begun.shift() ?? nextAsked()
    next?.()
  }
  isRunning = false
}

function nextAsked() {
  for (const [address, pages] of asked) {
    asked.delete(address)
    const next = pages.shift()
    if (pages.length) asked.set(address, pages)
    return next
  }
}

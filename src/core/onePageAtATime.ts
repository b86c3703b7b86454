/** How many turns of the event loop it takes to answer a call. */
const turnsOfCall = 10
/** Milliseconds after which the next page begins all the same: with very much to do, each turn takes long. */
const longestPause = 20

interface Waiting {
  begin(): void
  isWanted(): boolean
}

const begun: Waiting[] = []
/** Pages that aren't begun, by who has asked for them. */
const asked = new Map<string, Waiting[]>()
let isRunning = false

/**
 * On the server, before work on a page that takes milliseconds: waits until no other page is worked on. Calls and files
 * are answered between any two. Pages that are already begun come first, or the work on them might have been in vain.
 * For one that isn't, its sender is given: they take turns, so that nobody waits behind thousands of pages that somebody
 * else has asked for. One that isn't wanted any more takes no turn.
 */
export function onePageAtATime(sender?: string, isWanted = () => true): Promise<void> {
  return new Promise(begin => {
    const page = { begin, isWanted }
    if (sender === undefined) begun.unshift(page)
    else if (asked.has(sender)) asked.get(sender)!.push(page)
    else asked.set(sender, [page])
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
    let next: Waiting | undefined
    do {
      next = begun.shift() ?? nextAsked()
      next?.begin()
    } while (next && !next.isWanted())
  }
  isRunning = false
}

function nextAsked() {
  for (const [sender, pages] of asked) {
    asked.delete(sender)
    const next = pages.shift()
    if (pages.length) asked.set(sender, pages)
    return next
  }
}

/** How many turns of the event loop it takes to answer a call. */
const turnsOfCall = 10

const waiting: (() => void)[] = []
let isRunning = false

/**
 * On the server, before work on a page that takes milliseconds: waits until no other page is worked on. Calls and files
 * are answered between any two. Pages that are already begun come first, or the work on them might have been in vain.
 */
export function onePageAtATime({ isBegun = true } = {}): Promise<void> {
  return new Promise(resolve => {
    if (isBegun) waiting.unshift(resolve)
    else waiting.push(resolve)
    if (!isRunning) void run()
  })
}

async function run() {
  isRunning = true
  while (waiting.length) {
    for (let turn = 0; turn < turnsOfCall; turn++) await new Promise(resolve => setImmediate(resolve))
    waiting.shift()!()
  }
  isRunning = false
}
